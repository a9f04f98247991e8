import { useEffect } from "react";
import { useLocation, useNavigate } from "react-router";

/** The step of the browser's history that is current, as the router names it. */
const currentKey = () => window.history.state?.key ?? "default";

/** Goes elsewhere in place of this address. */
export default function Redirect({ to }: { to: string }) {
  const navigate = useNavigate();
  const { key } = useLocation();
  // biome-ignore lint/correctness/useExhaustiveDependencies: leaves once
  useEffect(() => {
    // Who has gone elsewhere meanwhile stays there, though this place still shows.
    if (key === currentKey()) navigate(to, { replace: true });
  }, [to]);
  return null;
}
