import { GraphClient } from "./GraphClient";
import { useAppContext } from "./useSession";

/** The org whose entities the server is asked for: none until the session of a freshly opened page has loaded. */
export function useClientOrg(): string {
  useAppContext();
  return GraphClient.Instance.org;
}
