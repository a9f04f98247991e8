import { EntityQuery } from "../../core/server/EntityQuery";
import { PeopleStore } from "./PeopleStore";
import { ProfileBatcher } from "./ProfileBatcher";
import type { UserRecord } from "./UserRecord";
import { UserService } from "./UserService";

/** One user. Somebody from outside the org is known by their short profile only. */
export async function loadUser(id: string, skipCache = false): Promise<UserRecord> {
  const listed = skipCache ? undefined : PeopleStore.find(id);
  if (listed) return listed;
  const users = UserService.Instance;
  const { data } = await (skipCache ? users.userQueryNoCache(EntityQuery.id(id)) : users.item(id));
  const found = data?.users?.entries?.[0];
  if (!found) return ProfileBatcher.Instance.requestProfile(id);
  const user = { ...found, id } as UserRecord;
  PeopleStore.update(user);
  return user;
}
