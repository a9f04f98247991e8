import { useEffect } from "react";
import { useNavigate } from "react-router";

type Props = {
  to: string;
  before?: () => void;
};

/** Goes elsewhere in place of this address. */
export default function Redirect({ to, before }: Props) {
  const navigate = useNavigate();
  // biome-ignore lint/correctness/useExhaustiveDependencies: leaves once
  useEffect(() => {
    before?.();
    navigate(to, { replace: true });
  }, [to]);
  return null;
}
