import { Visit } from "../../core/server/Visit";
import { AdminUserService } from "./AdminUserService";
import type { UserConnection } from "./UserConnection";
import { UserService } from "./UserService";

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
