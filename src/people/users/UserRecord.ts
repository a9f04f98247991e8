import type { AdminUserReply } from "./AdminUserService";
import type { UsersReply } from "./UserService";

type Entry<Reply extends { users: { entries: readonly unknown[] | null } | null }> = NonNullable<
  NonNullable<Reply["users"]>["entries"]
>[number];

/** One listed user. Only the admin endpoint fills the fields that are admins' business. */
export type UserRecord = Partial<Entry<UsersReply> & Entry<AdminUserReply>> & { id: string };
