import { EntityQuery } from "../../core/server/EntityQuery";

/** All users any of whose fields holds the text. */
export const userSearchQuery = (filter: string): string =>
  `all users where ${EntityQuery.test("any", "contains", filter)}`;
