import { useEffect } from "react";
import { useNavigate } from "react-router";

/** Goes elsewhere in place of this address, after `before` has remembered what is needed there. */
export default function Redirect({ to, before }: { to: string; before?: () => void }) {
  const navigate = useNavigate();
  // biome-ignore lint/correctness/useExhaustiveDependencies: leaves once
  useEffect(() => {
    before?.();
    navigate(to, { replace: true });
  }, [to]);
  return null;
}
