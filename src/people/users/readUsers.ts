import { allEntries } from "../../core/server/allEntries";
import { Visit } from "../../core/server/Visit";
import { AdminUserService } from "./AdminUserService";
import type { UserConnection } from "./UserConnection";
import type { UserRecord } from "./UserRecord";
import { UserService } from "./UserService";

const longestPage = 1000;

/** One page of users, always from the server. */
export async function readUsers(
  query: string,
  first: number,
  admin = false,
  after?: string,
  visit = Visit.now(),
): Promise<UserConnection | undefined> {
  const { data } = admin
    ? await visit.of(AdminUserService.Instance).userQuery(query, first, after)
    : await visit.of(UserService.Instance).list({ query, first, after }, { fetchPolicy: "no-cache" });
  return (data?.users ?? undefined) as UserConnection | undefined;
}

/** Everybody whom a query selects. A list that the server leaves out is an empty one. */
export const readAllUsers = (query: string, visit = Visit.now()): Promise<UserRecord[]> =>
  allEntries(longestPage, async (after) => (await readUsers(query, longestPage, false, after, visit)) ?? {});
