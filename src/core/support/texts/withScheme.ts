/**
 * An address as people write it. "example.com" by itself would lead to a page of this client. What has a dot before its
 * colon is a host with its port, unless slashes follow.
 */
export const withScheme = (address: string): string =>
  /^([a-z][a-z\d+-]*:|[a-z][a-z\d+.-]*:\/\/|[/#])/i.test(address) ? address : `https://${address}`;

/** The host and the steps of the path. */
export const parseUrl = (url?: string | null): string[] =>
  url ? url.replace(/^https?:\/\//, "").split("/") : [];
