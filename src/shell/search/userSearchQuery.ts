/** All users any of whose fields holds the text. Quotes would end the text early. */
export const userSearchQuery = (filter: string): string =>
  `all users where any contains '${filter.replaceAll("'", "")}'`;
