import { EntityQuery } from "../../core/server/EntityQuery";
import { Visit } from "../../core/server/Visit";
import { NotThere } from "../../core/support/state/NotThere";
import { PeopleStore } from "./PeopleStore";
import type { UserRecord } from "./UserRecord";
import { UserService } from "./UserService";

/** One user. Somebody from outside the org is known by their short profile only. */
export async function loadUser(id: string, skipCache = false): Promise<UserRecord> {
  const listed = skipCache ? undefined : PeopleStore.find(id);
  if (listed) return listed;
  const visit = Visit.now();
  const users = visit.of(UserService.Instance);
  const { data } = await (skipCache ? users.userQueryNoCache(EntityQuery.id(id)) : users.item(id));
  const found = data?.users?.entries?.[0];
  if (!found) return loadProfile(id);
  const user = { ...found, id } as UserRecord;
  // Other orgs call them something else.
  if (visit.isOpen) PeopleStore.update(user);
  return user;
}

/** Asked for alone: the batch with everybody's names waits for those whom the server doesn't know. */
async function loadProfile(id: string): Promise<UserRecord> {
  const { data } = await UserService.Instance.searchById([id]);
  const profile = data?.findUserById?.[0];
  if (!profile) throw new NotThere(`There is no user ${id}`);
  return { ...profile, id };
}
