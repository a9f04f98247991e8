import { allEntries } from "../../core/server/allEntries";
import { Visit } from "../../core/server/Visit";
import type { UserConnection } from "./UserConnection";
import type { UserRecord } from "./UserRecord";
import { UserService } from "./UserService";

const longestPage = 1000;

/** One page of users, always from the server. */
export async function readUsers(
  query: string,
  first: number,
  after?: string,
  visit = Visit.now(),
): Promise<UserConnection | undefined> {
  const question = { query, first, after };
  const { data } = await visit.of(UserService.Instance).list(question, { fetchPolicy: "no-cache" });
  return (data?.users ?? undefined) as UserConnection | undefined;
}

/** Everybody whom a query selects. A list that the server leaves out is an empty one. */
export const readAllUsers = (query: string, visit = Visit.now()): Promise<UserRecord[]> =>
  allEntries(longestPage, async (after) => (await readUsers(query, longestPage, after, visit)) ?? {});
