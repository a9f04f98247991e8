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

/** The same address in the current org where it names one that isn't theirs, or is theirs no more. */
export function inOwnOrg(address: string): string {
  const org = orgOfPath.exec(address)?.[1];
  const isOwn = SessionService.Instance.getOrgList().some(({ id }) => id === org);
  return isOwn ? address : address.replace(orgOfPath, `/${AppContext.orgId}`);
}

/** Where a person goes who has just signed in: to the address that they asked for first. The shell opens its org. */
export const landingPath = (from?: string): string => (from ? inOwnOrg(from) : homePath());
