import { Visit } from "../../core/server/Visit";
import { AdminUserService } from "./AdminUserService";
import type { UserConnection } from "./UserConnection";

/** One page of users with what only admins may know, always from the server. */
export async function readAdminUsers(
  query: string,
  first: number,
  after?: string,
  visit = Visit.now(),
): Promise<UserConnection | undefined> {
  const { data } = await visit.of(AdminUserService.Instance).userQuery(query, first, after);
  return (data?.users ?? undefined) as UserConnection | undefined;
}
