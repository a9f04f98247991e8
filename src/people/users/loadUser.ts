import { EntityQuery } from "../../core/server/EntityQuery";
import { ProfileBatcher } from "./ProfileBatcher";
import type { UserRecord } from "./UserRecord";
import { UserService } from "./UserService";

/** One user. Somebody from outside the org is known by their short profile only. */
export async function loadUser(id: string, skipCache = false): Promise<UserRecord> {
  const users = UserService.Instance;
  const { data } = await (skipCache ? users.userQueryNoCache(EntityQuery.id(id)) : users.item(id));
  const user = data?.users?.entries?.[0];
  return user ? ({ ...user, id } as UserRecord) : ProfileBatcher.Instance.requestProfile(id);
}
