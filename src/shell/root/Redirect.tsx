import { useEffect } from "react";
import { useNavigate } from "react-router";

type Props = {
  to: string;
  /** What the next screen is told. It stays with the address, also when the page is loaded again. */
  state?: unknown;
  before?: () => void;
};

/** Goes elsewhere in place of this address. */
export default function Redirect({ to, state, before }: Props) {
  const navigate = useNavigate();
  // biome-ignore lint/correctness/useExhaustiveDependencies: leaves once
  useEffect(() => {
    before?.();
    navigate(to, { replace: true, state });
  }, [to]);
  return null;
}
