/** An address as people write it. "example.com" by itself would lead to a page of this client. */
export const withScheme = (address: string): string =>
  /^([a-z][a-z\d+.-]*:|[/#])/i.test(address) ? address : `https://${address}`;
