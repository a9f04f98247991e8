import { AppContext } from "../../core/server/AppContext";
import { SessionService } from "../../core/server/SessionService";
import { homePath } from "../routes/homePath";

/** What stands for the org in an address: its id, or "~" where none was known. */
const orgOfPath = /^\/(~|[0-9a-f]{8}(?:-[0-9a-f]{4}){3}-[0-9a-f]{12})(?=\/|$)/i;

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
 * Where a person goes who has just signed in: to the address that they asked for first. The shell opens the org that it
 * names, or the current one where that isn't theirs.
 */
export function landingPath(from?: string): string {
  if (!from) return homePath();
  const org = orgOfPath.exec(from)?.[1];
  const isOwn = SessionService.Instance.getOrgList().some(({ id }) => id === org);
  return isOwn ? from : from.replace(orgOfPath, `/${AppContext.orgId}`);
}
