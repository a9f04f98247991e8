import { useCallback, useEffect } from "react";
import { useLocation, useNavigate } from "react-router";

/** The step of the browser's history that is current, as the router names it. */
const currentKey = () => window.history.state?.key ?? "default";

/** Goes elsewhere in place of this address. Who has left it meanwhile stays where they are, though it still shows. */
export function useRedirect(): (to: string) => void {
  const navigate = useNavigate();
  const { key } = useLocation();
  return useCallback(
    (to) => {
      if (key === currentKey()) navigate(to, { replace: true });
    },
    [key, navigate],
  );
}

export default function Redirect({ to }: { to: string }) {
  const redirect = useRedirect();
  // biome-ignore lint/correctness/useExhaustiveDependencies: leaves once
  useEffect(() => redirect(to), [to]);
  return null;
}
