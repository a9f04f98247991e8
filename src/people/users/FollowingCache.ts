import { PendingValues } from "../../core/saving/PendingValues";
import { instanceOf } from "../../core/server/instanceOf";
import type { Visit } from "../../core/server/Visit";
import { EventBus } from "../../core/support/events/EventBus";
import { Listeners } from "../../core/support/events/Listeners";
import { untilListed } from "../../core/support/timing/lateLists";
import { tellUnsaved } from "../../ui/notices/tellUnsaved";
import { FollowService } from "./FollowService";
import { readAllUsers } from "./readUsers";
import type { UserRecord } from "./UserRecord";

const readFollowed = (visit?: Visit) => readAllUsers("following as current", visit);

/** Marks set on this device. */
const marks = new PendingValues<boolean, readonly [userId: string]>({
  name: "followed",
  read: async ([userId], visit) => (await readFollowed(visit)).some(({ id }) => id === userId),
  write: ([userId], isFollowed, _now, visit) => visit.of(FollowService.Instance).follow(userId, isFollowed),
  tell: tellUnsaved,
});

const tellLists = () => EventBus.send(EventBus.SystemUserListRefresh, "following");

/** Whom the signed-in person follows in the current org, with the changes made on this device on top. */
export class FollowingCache extends Listeners {
  private orgId = "";
  private ls: UserRecord[] = [];
  private lastRefresh = 0;
  private reading?: Promise<void>;

  constructor() {
    super();
    marks.listen(() => this.tell());
  }

  static get Instance(): FollowingCache {
    return instanceOf(FollowingCache);
  }

  startOrg(orgId: string): void {
    if (orgId === this.orgId) return;
    this.orgId = orgId;
    this.ls = [];
    void this.refresh();
  }

  /** Reads the list from the server, and ends with the latest reading. A failure leaves the list as it is. */
  refresh(): Promise<void> {
    this.reading = this.read();
    return this.reading;
  }

  isFollowing(id?: string | null): boolean {
    if (!id) return false;
    return marks.since(0, [id])?.value ?? this.ls.some((user) => user.id === id);
  }

  /** Shows at once, and goes back when the server says no. */
  async follow(userId: string, isFollowed: boolean): Promise<void> {
    const sent = marks.press({ ids: [userId], from: !isFollowed, to: isFollowed });
    tellLists();
    await sent;
    const { orgId } = this;
    const isLeft = () => orgId !== this.orgId;
    const isListed = () => this.ls.some(({ id }) => id === userId);
    await untilListed(
      async () => isLeft() || this.refresh(),
      () => isLeft() || isListed() === this.isFollowing(userId),
    );
    if (isLeft()) return;
    // Lists that followed the mark may have asked before the server knew.
    tellLists();
  }

  /** For the end of a session. */
  clear(): void {
    this.lastRefresh += 1;
    this.reading = undefined;
    this.orgId = "";
    this.ls = [];
  }

  private async read(): Promise<void> {
    this.lastRefresh += 1;
    const refresh = this.lastRefresh;
    // After a failure, the next change or org reads it again.
    const followed = await readFollowed().catch(() => undefined);
    if (refresh !== this.lastRefresh) return this.reading;
    if (!followed) return;
    this.ls = followed;
    this.tell();
  }
}
