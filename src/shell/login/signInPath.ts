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
