import { AppContext } from "../../core/server/AppContext";
import { PendingAction } from "../../core/server/PendingAction";
import { SessionService } from "../../core/server/SessionService";
import { Log } from "../../core/support/Log";
import { homePath } from "../routes/homePath";

const uuid = /[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}/i;

/**
 * The sign-in that leads back to an address. It is part of the sign-in's own address, since a browser that loads a
 * page again in the moment of a navigation can lose the state of its history.
 */
export const signInPath = (from: string): string => `/login?${new URLSearchParams({ from })}`;

/** The address that a sign-in leads back to. Links from outside can name one, too: it stays inside the client. */
export function addressAskedFor(search: string): string | undefined {
  const from = new URLSearchParams(search).get("from");
  // Browsers leave out white space, and a path that begins with two slashes names a host.
  return from && /^\/(?![\s.]*[/\\])/.test(from) ? from : undefined;
}

/**
 * Where a person goes who has just signed in. `from` is the address that they asked for first. What was waiting
 * for the sign-in is taken, not kept.
 */
export function landingPath(from?: string): string {
  const kept = PendingAction.getOrg();
  if (kept) {
    Log.info(`Redirect to org ${kept}`);
    PendingAction.clearOrg();
    return PendingAction.complete(kept);
  }
  const action = PendingAction.takeAction();
  if (action) {
    Log.info(`Redirect to location ${action}`);
    return action;
  }
  const session = SessionService.Instance;
  const asked = session.initialPath ?? from;
  session.initialPath = undefined;
  const path = asked ?? homePath();
  const org = uuid.exec(path)?.[0];
  if (asked && org !== AppContext.orgId && session.getOrgList().some(({ id }) => id === org)) {
    const start = `/${org}/start`;
    if (asked.startsWith(start)) return asked;
    PendingAction.setAction(asked);
    return start;
  }
  return path.replace(uuid, AppContext.orgId);
}
