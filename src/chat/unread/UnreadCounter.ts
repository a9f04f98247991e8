import { DesktopNotifier } from "../../core/device/DesktopNotifier";
import { PushService } from "../../core/device/PushService";
import { AppContext } from "../../core/server/AppContext";
import { AsyncEventName } from "../../core/server/AsyncEventName";
import { AsyncSocket } from "../../core/server/AsyncSocket";
import type { ChatEvent } from "../../core/server/asyncFrames";
import { instanceOf } from "../../core/server/instanceOf";
import { signedOut } from "../../core/server/sessionEvents";
import { SoundId } from "../../core/start/SoundId";
import { Sounds } from "../../core/start/Sounds";
import { debounce } from "../../core/support/debounce";
import { EventBus } from "../../core/support/EventBus";
import { Log } from "../../core/support/Log";
import { InboxService } from "../../dispatch/inbox/InboxService";
import { UnreadLists } from "./UnreadLists";
import { unreadStats } from "./unreadStats";

const sum = (entries: readonly { count?: number | null }[]) =>
  entries.reduce((total, { count }) => total + (count ?? 0), 0);

/** Keeps the numbers of unread messages and inbox entries. They always come from the server. */
export class UnreadCounter {
  static readonly Refresh = 2000;
  static readonly MaxWait = 10_000;
  static readonly CheckIn = 180;
  static readonly Elapsed = 5000;
  static readonly DelayedCheck1 = 5000;
  static readonly DelayedCheck2 = 30_000;
  static readonly DelayedCheck3 = 60_000;
  private static readonly longGap = 360;

  private org?: string;
  private lastCheck = Date.now();
  private lastCall = Number.NEGATIVE_INFINITY;
  private readonly renewSoon = debounce(() => this.renew(), UnreadCounter.Refresh, {
    maxWait: UnreadCounter.MaxWait,
  });

  static get Instance(): UnreadCounter {
    return instanceOf(UnreadCounter);
  }

  constructor() {
    setInterval(() => this.check(), UnreadCounter.Elapsed);
    EventBus.subscribe(() => this.refresh(), EventBus.Notification);
    AsyncSocket.Instance.subscribe((frame) => this.handleChat(frame), AsyncEventName.Chat, "MessageContext");
    signedOut.listen(() => {
      this.org = undefined;
      this.renewSoon.cancel();
      unreadStats.clear();
      this.showBadge();
    });
  }

  /** Counts for this org from now on. */
  init(orgId: string): void {
    if (orgId === this.org) return;
    this.org = orgId;
    this.refresh();
  }

  refreshOrgNumbers(): void {
    setTimeout(() => this.refresh(), UnreadCounter.Refresh);
  }

  /** The first call of a burst asks at once, the rest of it once more at the end. */
  private refresh(): void {
    const now = Date.now();
    const isFirst = now - this.lastCall >= UnreadCounter.Refresh && !this.renewSoon.isWaiting();
    this.lastCall = now;
    if (isFirst) this.renew();
    else this.renewSoon();
  }

  /** Each number stays as it is when its question fails, or when the person has left the org meanwhile. */
  private renew(): void {
    const { org } = this;
    if (!org) return;
    const keep = <T>(question: Promise<T | undefined>, apply: (answer: T) => void) =>
      question.then(
        (answer) => {
          if (answer && org === this.org) apply(answer);
        },
        () => {},
      );

    keep(UnreadLists.Instance.ofOrg(org), (orgList) => {
      const own = orgList.filter(({ kind }) => kind === "self");
      unreadStats.change({ orgList, selfCount: sum(own), orgCount: sum(orgList) - sum(own) });
    });
    keep(UnreadLists.Instance.everywhere(), (entries) => {
      const globalList = [...entries].sort((a, b) => (a.orgName ?? "").localeCompare(b.orgName ?? ""));
      unreadStats.change({ globalList, globalCount: sum(globalList) });
      this.showBadge();
    });
    keep(InboxService.Instance.readCount(), ({ data }) => {
      unreadStats.change({ inboxStart: data.start?.count ?? 0, inboxActive: data.active?.count ?? 0 });
      this.showBadge();
    });
  }

  private showBadge(): void {
    const { globalCount, inboxStart } = unreadStats.current;
    PushService.Instance.setBadgeCount(globalCount + inboxStart);
  }

  /** After a long sleep the network may take a while, so the numbers are asked for three times. */
  private check(): void {
    const gap = Math.floor((Date.now() - this.lastCheck) / 1000);
    if (gap <= UnreadCounter.CheckIn) return;
    this.lastCheck = Date.now();
    if (gap <= UnreadCounter.longGap) {
      this.refresh();
      return;
    }
    Log.info(`last check in ${Math.round(gap / 60)} minutes`);
    for (const delay of [
      UnreadCounter.DelayedCheck1,
      UnreadCounter.DelayedCheck2,
      UnreadCounter.DelayedCheck3,
    ]) {
      setTimeout(() => this.renew(), delay);
    }
  }

  private handleChat({ payload, source }: ChatEvent): void {
    if (payload.action !== "message" || source.uid === AppContext.userId) return;
    const { uid: id, kind } = payload.channel;
    DesktopNotifier.Instance.show(payload.user_name, payload.body, { kind, id, action: "chat" });
    if (kind === "direct") Sounds.playMediaUniversal(SoundId.Receive);
    this.refreshOrgNumbers();
  }
}
