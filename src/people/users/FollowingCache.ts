import { instanceOf } from "../../core/server/instanceOf";
import { EventBus } from "../../core/support/events/EventBus";
import { Listeners } from "../../core/support/events/Listeners";
import type { UserRecord } from "./UserRecord";
import { UserService } from "./UserService";

const mostFollowed = 500;

/** Whom the signed-in person follows in the current org, with the changes made on this device on top. */
export class FollowingCache extends Listeners {
  private readonly users = new UserService();
  private orgId = "";
  private ls: UserRecord[] = [];
  /** Marks set on this device, by org: people meet again in other orgs, where they may not follow each other. */
  private readonly local = new Map<string, Map<string, boolean>>();
  private lastRefresh = 0;

  static get Instance(): FollowingCache {
    return instanceOf(FollowingCache);
  }

  startOrg(orgId: string): void {
    if (orgId === this.orgId) return;
    this.orgId = orgId;
    this.ls = [];
    void this.refresh();
  }

  /** Reads the list from the server. A failure leaves the list as it is. */
  async refresh(): Promise<void> {
    this.lastRefresh += 1;
    const refresh = this.lastRefresh;
    try {
      const { data } = await this.users.userQueryNoCache("following as current", mostFollowed);
      if (refresh !== this.lastRefresh) return;
      this.ls = (data?.users?.entries ?? []) as UserRecord[];
      this.tell();
    } catch {
      // The next change or org reads it again.
    }
  }

  isFollowing(id?: string | null): boolean {
    if (!id) return false;
    return this.marks().get(id) ?? this.ls.some((user) => user.id === id);
  }

  /** Marks somebody as followed or not. Answers with the function that takes the mark back. */
  updateLocal(id: string, flag: boolean): () => void {
    EventBus.send(EventBus.SystemUserListRefresh, "following");
    const marks = this.marks();
    const before = marks.get(id);
    marks.set(id, flag);
    this.tell();
    return () => {
      EventBus.send(EventBus.SystemUserListRefresh, "following");
      if (before === undefined) marks.delete(id);
      else marks.set(id, before);
      this.tell();
    };
  }

  /** For the end of a session. */
  clear(): void {
    this.lastRefresh += 1;
    this.orgId = "";
    this.ls = [];
    this.local.clear();
  }

  private marks(): Map<string, boolean> {
    const marks = this.local.get(this.orgId) ?? new Map<string, boolean>();
    this.local.set(this.orgId, marks);
    return marks;
  }
}
