import { useStore } from "../support/state/Store";
import { AppContext } from "./AppContext";
import { OrgSession } from "./OrgSession";
import { SessionService } from "./SessionService";
import { sessionChanges } from "./sessionChanges";

const useChanges = () => useStore(sessionChanges);

/** Who is signed in, in which org; the component draws again when that changes. */
export function useAppContext(): typeof AppContext {
  useChanges();
  return AppContext;
}

/** The current org's themes. */
export function useOrgSession(): typeof OrgSession {
  useChanges();
  return OrgSession;
}

/** The session and the current org's data: menus, trackers, swimlanes, programs. */
export function useSession(): SessionService {
  useChanges();
  return SessionService.Instance;
}
