import { DesktopNotifier } from "../../core/device/DesktopNotifier";
import { PushService } from "../../core/device/PushService";
import { AppContext } from "../../core/server/AppContext";
import { AsyncEventName } from "../../core/server/AsyncEventName";
import { AsyncSocket } from "../../core/server/AsyncSocket";
import type { ChatEvent } from "../../core/server/asyncFrames";
import { instanceOf } from "../../core/server/instanceOf";
import { signedOut } from "../../core/server/sessionEvents";
import { debounce } from "../../core/support/debounce";
import { EventBus } from "../../core/support/EventBus";
import { Log } from "../../core/support/Log";
import { InboxService } from "../../dispatch/inbox/InboxService";
import { ChannelKind } from "../channels/ChannelKind";
import { ChannelListService } from "../channels/ChannelListService";
import { ManagedStatus } from "../channels/ManagedStatus";
import { ReadPositionService } from "./ReadPositionService";
import { type OrgUnreadEntry, UnreadLists } from "./UnreadLists";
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
  /** The channel that is open. */
  private frozen?: string;
  private lastCheck = Date.now();
  /** The first call of a burst asks at once, the rest of it once more at the end. */
  private readonly refresh = debounce(() => this.renew(), UnreadCounter.Refresh, {
    maxWait: UnreadCounter.MaxWait,
    leading: true,
  });

  static get Instance(): UnreadCounter {
    return instanceOf(UnreadCounter);
  }

  constructor() {
    setInterval(() => this.check(), UnreadCounter.Elapsed);
    EventBus.subscribe(() => this.refresh(), EventBus.Notification);
    EventBus.subscribe(() => this.refreshInboxNumbers(), EventBus.InboxLatestChange);
    AsyncSocket.Instance.subscribe((frame) => this.handleChat(frame), AsyncEventName.Chat, "MessageContext");
    signedOut.listen(() => {
      this.org = undefined;
      this.frozen = undefined;
      this.refresh.cancel();
      unreadStats.clear();
      this.showBadge();
    });
  }

  /** Counts for this org from now on. */
  init(orgId: string): void {
    if (orgId === this.org) return;
    this.org = orgId;
    ChannelListService.Instance.start();
    // Without network the other org's numbers would stay.
    unreadStats.change({ orgList: [], orgCount: 0, selfCount: 0, inboxStart: 0, inboxActive: 0 });
    this.showBadge();
    this.refresh();
  }

  /** What is unread in the open channel is being read, and counts no more. */
  freeze(channelId: string): void {
    this.frozen = channelId;
    this.countOrg(unreadStats.current.orgList);
  }

  unfreeze(): void {
    this.frozen = undefined;
  }

  /** Marks a channel read, and counts again. */
  updateReadStatus(channelId: string, orgId?: string): void {
    const { readMarks } = unreadStats.current;
    if (readMarks && channelId in readMarks) {
      const { [channelId]: _, ...others } = readMarks;
      unreadStats.change({ readMarks: others });
    }
    ReadPositionService.Instance.updateReadPosition(channelId, orgId)
      .catch(() => {})
      .then(() => this.refreshOrgNumbers());
  }

  refreshOrgNumbers(): void {
    setTimeout(() => this.refresh(), UnreadCounter.Refresh);
  }

  refreshGlobalNumbers(): void {
    this.refreshOrgNumbers();
  }

  private renew(): void {
    const { org } = this;
    if (!org) return;
    this.keep(UnreadLists.Instance.everywhere(), (entries) => {
      const globalList = [...entries].sort((a, b) => (a.orgName ?? "").localeCompare(b.orgName ?? ""));
      unreadStats.change({ globalList, globalCount: sum(globalList) });
      this.showBadge();
    });
    this.keep(UnreadLists.Instance.ofOrg(org), (entries) => {
      const readMarks = Object.fromEntries(
        entries.map(({ id, lastRead }) => [id, Date.parse(lastRead ?? "") || 0]),
      );
      unreadStats.change({ readMarks });
      this.countOrg(entries);
      ChannelListService.Instance.verifyList(entries);
    });
    this.refreshInboxNumbers();
  }

  private refreshInboxNumbers(): void {
    if (!this.org) return;
    this.keep(InboxService.Instance.readCount(), ({ data }) => {
      unreadStats.change({ inboxStart: data.start?.count ?? 0, inboxActive: data.active?.count ?? 0 });
      this.showBadge();
    });
  }

  /** A number stays as it is when its question fails, or when the person has left the org meanwhile. */
  private keep<T>(question: Promise<T | undefined>, apply: (answer: T) => void): void {
    const { org } = this;
    question.then(
      (answer) => {
        if (answer && org === this.org) apply(answer);
      },
      () => {},
    );
  }

  private countOrg(entries: readonly OrgUnreadEntry[]): void {
    const orgList = entries.filter(({ id }) => id !== this.frozen);
    const selfCount = sum(orgList.filter(({ kind }) => kind === ChannelKind.Self));
    unreadStats.change({ orgList, selfCount, orgCount: sum(orgList) - selfCount });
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
    if (kind === ChannelKind.Direct) {
      if (id === this.frozen) DesktopNotifier.playReceiveMuted();
      else DesktopNotifier.playReceive();
      ChannelListService.Instance.verifyDirectPair(id);
    }
    // Whoever handles the channel sees that somebody waits for an answer.
    if (kind === ChannelKind.Group || kind === ChannelKind.Managed) {
      ChannelListService.Instance.updateManaged(id, ManagedStatus.Pending);
    }
    this.refreshOrgNumbers();
  }
}
