import { AppContext } from "../../core/server/AppContext";
import type { AdminChange } from "../../core/server/adminChanges";
import { signedOut } from "../../core/server/sessionEvents";
import { EventBus } from "../../core/support/events/EventBus";
import { PeopleList, type PeopleQuery } from "./PeopleList";
import type { UserRecord } from "./UserRecord";

const lists = new Map<string, PeopleList>();
let heldOrg = "";

/** Whoever loses the line still finds the people whom they saw last. */
const mostKept = 10;

/** The people of the current org, in the lists by which screens ask for them. */
export const PeopleStore = {
  list({ query, admin, limit }: PeopleQuery): PeopleList {
    if (heldOrg !== AppContext.orgId) PeopleStore.clear();
    heldOrg = AppContext.orgId;
    const key = JSON.stringify([query, admin, limit]);
    const list = lists.get(key) ?? new PeopleList({ query, admin, limit });
    for (const [other, { isForgotten }] of lists) {
      if (lists.size > mostKept && isForgotten) lists.delete(other);
    }
    lists.set(key, list);
    return list;
  },

  /**
   * Somebody who is in one of the lists. A screen that stays open for days has an old one, and an admin's lacks some of
   * what a profile shows.
   */
  find(id: string, isOldFine = false): UserRecord | undefined {
    if (heldOrg !== AppContext.orgId) return undefined;
    for (const { state, isFresh, question } of lists.values()) {
      const user =
        (isOldFine || (isFresh && !question.admin)) && state.users.find((known) => known.id === id);
      if (user) return user;
    }
    return undefined;
  },

  update(user: UserRecord): void {
    for (const list of lists.values()) list.update(user);
  },

  /** Admins changed who belongs where. The list out of which somebody is taken here knows it already. */
  hearOfMembers(_change: AdminChange, isElsewhere: boolean): void {
    for (const list of lists.values()) if (isElsewhere || !list.isRemoving) list.expire();
  },

  clear(): void {
    lists.clear();
  },
};

EventBus.subscribe((_event, what) => {
  for (const [key, list] of lists) if (what !== "following" || /follow/i.test(key)) list.expire();
}, EventBus.SystemUserListRefresh);
signedOut.listen(PeopleStore.clear);
// Whoever takes their phone up again may have added somebody on their laptop.
document.addEventListener("visibilitychange", () => {
  if (!document.hidden) for (const list of lists.values()) list.renew();
});
