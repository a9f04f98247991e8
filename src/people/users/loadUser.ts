import { EntityQuery } from "../../core/server/EntityQuery";
import type { ReadOptions } from "../../core/server/GraphClient";
import { Visit } from "../../core/server/Visit";
import { NotThere } from "../../core/support/state/NotThere";
import { PeopleStore } from "./PeopleStore";
import type { UserRecord } from "./UserRecord";
import { UserService } from "./UserService";

/**
 * One user. Somebody from outside the org is known by their short profile only. With `showKnown`, a list that is still
 * fresh may answer, and what an older one says is shown until the server does, also without a line.
 */
export async function loadUser(id: string, showKnown?: (known: UserRecord) => void): Promise<UserRecord> {
  const visit = Visit.now();
  const users = visit.of(UserService.Instance);
  const read = async (fetchPolicy: ReadOptions["fetchPolicy"], status = "") => {
    const { data } = await users.query(
      users.itemQuery,
      { query: EntityQuery.id(id) + status },
      { fetchPolicy },
    );
    const found = data?.users?.entries?.[0];
    return found && ({ ...found, id } as UserRecord);
  };
  let seenLast: UserRecord | undefined;
  if (showKnown) {
    const listed = PeopleStore.find(id);
    if (listed) return listed;
    seenLast = PeopleStore.find(id, true) ?? (await read("cache-only"));
    if (seenLast) showKnown(seenLast);
  }
  // Some lists name people who have left the org. Asked for by their id alone, they aren't found.
  const user = await read("network-only", seenLast?.status === UserService.Retired ? " status=any" : "");
  if (!user) return loadProfile(id);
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
