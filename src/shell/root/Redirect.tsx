import { useCallback, useEffect } from "react";
import { type Location, useLocation, useNavigate } from "react-router";
import { currentPath } from "../../core/support/platform/currentPath";
import { historyEntry } from "../../core/support/platform/historyEntry";

/** The browser's history names the steps that the router made. The others, as a link from outside, have a path only. */
const isCurrent = ({ key, pathname }: Location) =>
  key === historyEntry() && (key !== "default" || pathname === currentPath());

/** Goes elsewhere in place of this address. Who has left it meanwhile stays where they are, though it still shows. */
export function useRedirect(): (to: string) => void {
  const navigate = useNavigate();
  const location = useLocation();
  return useCallback(
    (to) => {
      if (isCurrent(location)) navigate(to, { replace: true, state: location.state });
    },
    [location, navigate],
  );
}

export default function Redirect({ to }: { to: string }) {
  const redirect = useRedirect();
  // biome-ignore lint/correctness/useExhaustiveDependencies: leaves once
  useEffect(() => redirect(to), [to]);
  return null;
}
