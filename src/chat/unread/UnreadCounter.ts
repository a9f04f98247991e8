import { DesktopNotifier } from "../../core/device/DesktopNotifier";
import { latestWindow } from "../../core/device/latestWindow";
import { PushService } from "../../core/device/PushService";
import { AppContext } from "../../core/server/AppContext";
import { AsyncEventName } from "../../core/server/AsyncEventName";
import { AsyncSocket } from "../../core/server/AsyncSocket";
import type { ChatEvent } from "../../core/server/asyncFrames";
import { instanceOf } from "../../core/server/instanceOf";
import { signedOut } from "../../core/server/sessionEvents";
import { EventBus } from "../../core/support/events/EventBus";
import { Renewal } from "../../core/support/state/Renewal";
import { debounce, throttle } from "../../core/support/timing/debounce";
import { listLag } from "../../core/support/timing/lateLists";
import { InboxService } from "../../dispatch/inbox/InboxService";
import { ChannelKind } from "../channels/ChannelKind";
import { ChannelListService } from "../channels/ChannelListService";
import { channelRecords } from "../channels/channelRecords";
import { chatsOutdated, countsPause } from "../channels/chatsOutdated";
import { ReadPositionService } from "./ReadPositionService";
import { type GlobalUnreadEntry, mostUnread, UnreadLists } from "./UnreadLists";
import { unreadStats } from "./unreadStats";

/** Whether a channel that is not among them has nothing to read. */
const isComplete = (entries: readonly unknown[]) => entries.length < mostUnread;

const unreadIn = (entries: readonly GlobalUnreadEntry[], channelId: string) =>
  entries.find(({ id }) => id === channelId)?.count ?? 0;

/** Keeps the numbers of unread messages and inbox entries. They always come from the server. */
export class UnreadCounter {
  static readonly Refresh = 2000;
  static readonly MaxWait = 10_000;

  private org?: string;
  /** The channel that is open. */
  private frozen?: string;
  /** When channels were read here, as long as nobody has written there since. */
  private readonly readAt = new Map<string, number>();
  /** How much is unread with what others have just written, by channel, until the server says so. */
  private readonly awaited = new Map<string, number>();
  private readonly inOrg = new Renewal(() => this.countInOrg());
  private readonly everywhere = new Renewal(() => this.countEverywhere());
  private readonly inbox = new Renewal(() => this.countInbox());
  /** The first call of a burst asks at once, the rest of it once more at the end. */
  private readonly refresh = debounce(() => this.renew(), UnreadCounter.Refresh, {
    maxWait: UnreadCounter.MaxWait,
    leading: true,
  });
  /** A message, the mark that it was read and the news of that mark ask once. */
  readonly refreshOrgNumbers = debounce(() => this.refresh(), UnreadCounter.Refresh, {
    maxWait: UnreadCounter.MaxWait,
  });
  /** Some servers count a message only seconds after they told it. */
  private readonly refreshAwaited = debounce(() => {
    if (this.awaited.size > 0) this.refresh();
    this.awaited.clear();
  }, listLag);

  static get Instance(): UnreadCounter {
    return instanceOf(UnreadCounter);
  }

  constructor() {
    EventBus.subscribe(() => {
      // It may tell of something new in a chat that was just read.
      this.readAt.clear();
      this.refresh();
    }, EventBus.Notification);
    EventBus.subscribe(() => this.org && this.inbox.start(), EventBus.InboxLatestChange);
    chatsOutdated.listen(() => this.refresh());
    // The person has read something on another device, perhaps what is awaited here.
    AsyncSocket.Instance.subscribe(
      throttle(() => {
        this.awaited.clear();
        this.refreshOrgNumbers();
      }, countsPause),
      AsyncEventName.GlobalCounts,
      "MessageContext",
    );
    AsyncSocket.Instance.subscribe((frame) => this.handleChat(frame), AsyncEventName.Chat, "MessageContext");
    unreadStats.listen(() => {
      const { isKnown, globalCount, inboxStart } = unreadStats.current;
      // Until then the phone's icon keeps the number that it has.
      if (isKnown) PushService.Instance.setBadgeCount(globalCount + inboxStart);
    });
    signedOut.listen(() => {
      this.org = undefined;
      this.frozen = undefined;
      this.readAt.clear();
      this.awaited.clear();
      this.refresh.cancel();
      this.refreshOrgNumbers.cancel();
      for (const count of [this.inOrg, this.everywhere, this.inbox]) count.stop();
      unreadStats.clear();
      PushService.Instance.setBadgeCount(0);
    });
  }

  /** Counts for this org from now on. */
  init(orgId: string): void {
    if (orgId === this.org) return;
    this.org = orgId;
    ChannelListService.Instance.start(orgId);
    // Without network the other org's numbers would stay.
    unreadStats.change({ isCounted: false, inboxStart: 0, inboxActive: undefined });
  }

  /** Names the channel that is open: its messages sound softer. */
  freeze(channelId: string): void {
    this.frozen = channelId;
  }

  unfreeze(): void {
    this.frozen = undefined;
  }

  /** Marks a channel read, up to a message's time where there is one, and counts again. */
  updateReadStatus(channelId: string, orgId?: string, until?: number): Promise<void> {
    return this.keepRead(
      [channelId],
      ReadPositionService.Instance.updateReadPosition(channelId, orgId, until),
    );
  }

  /** Shows channels as read while the server is told, and counts again. */
  keepRead(channelIds: readonly string[], answer: Promise<unknown>): Promise<void> {
    for (const id of channelIds) this.awaited.delete(id);
    return channelRecords
      .save(channelIds, { unread: 0 }, answer)
      .then(() => {
        for (const id of channelIds) this.readAt.set(id, Date.now());
      })
      .finally(() => this.refreshOrgNumbers());
  }

  private renew(): void {
    if (!this.org) return;
    void this.inOrg.start();
    void this.everywhere.start();
    void this.inbox.start();
  }

  private async countInOrg(): Promise<void> {
    const askedAt = channelRecords.now;
    const entries = await this.askUnread((org) => UnreadLists.Instance.ofOrg(org));
    if (!entries) return;
    const counted = entries.map(({ id, kind, count, lastRead }) => ({
      channelId: id!,
      kind: kind ?? "",
      unread: count ?? 0,
      lastRead,
    }));
    channelRecords.learn(
      askedAt,
      counted,
      isComplete(entries) ? ({ kind }) => (kind === ChannelKind.Direct ? {} : { unread: 0 }) : undefined,
    );
    unreadStats.change({ isCounted: true });
    void ChannelListService.Instance.verifyList();
  }

  private async countEverywhere(): Promise<void> {
    const askedAt = channelRecords.now;
    const entries = await this.askUnread(() => UnreadLists.Instance.everywhere());
    if (!entries) return;
    for (const [id, count] of this.awaited) if (unreadIn(entries, id) === count) this.awaited.delete(id);
    // Two people have one direct channel in all their orgs.
    const direct = entries
      .filter(({ id, kind }) => kind === ChannelKind.Direct && channelRecords.get(id))
      .map(({ id, count }) => ({ channelId: id!, unread: count ?? 0 }));
    channelRecords.learn(
      askedAt,
      direct,
      isComplete(entries) ? ({ kind }) => (kind === ChannelKind.Direct ? { unread: 0 } : {}) : undefined,
    );
    const globalList = entries
      .filter(({ count }) => count !== 0)
      .sort((a, b) => (a.orgName ?? "").localeCompare(b.orgName ?? ""));
    unreadStats.change({ isKnown: true, globalList });
  }

  private async countInbox(): Promise<void> {
    const answer = await this.ask(() => InboxService.Instance.readCount());
    if (!answer) return;
    const { start, active } = answer.data;
    unreadStats.change({ inboxStart: start?.count ?? 0, inboxActive: active?.count ?? 0 });
  }

  /** Some servers go on counting for seconds what was just read: it stays read, and they are asked again. */
  private async askUnread<Entry extends { id: string | null; count: number | null }>(
    question: (org: string) => Promise<readonly Entry[] | undefined>,
  ): Promise<readonly Entry[] | undefined> {
    const knownUntil = Date.now() - listLag;
    const entries = await this.ask(question);
    const isLate = ({ id }: Entry) => (this.readAt.get(id ?? "") ?? 0) > knownUntil;
    if (entries?.some(isLate)) this.refreshOrgNumbers();
    return entries?.map((entry) => (isLate(entry) ? { ...entry, count: 0 } : entry));
  }

  /** No answer reaches a person who has left the org meanwhile. */
  private async ask<T>(question: (org: string) => Promise<T>): Promise<T | undefined> {
    const { org } = this;
    if (!org) return undefined;
    const answer = await question(org);
    return org === this.org ? answer : undefined;
  }

  private handleChat({ payload, source }: ChatEvent): void {
    if (payload.action !== "message") return;
    const { uid: id, kind } = payload.channel;
    if (source.uid === AppContext.userId) {
      // Whoever answers on another device has read there.
      if (channelRecords.get(id)?.unread) this.refreshOrgNumbers();
      return;
    }
    this.readAt.delete(id);
    const known = this.awaited.get(id) ?? unreadIn(unreadStats.current.globalList, id);
    this.awaited.set(id, known + 1);
    this.refreshAwaited();
    void this.orgOf(id, kind).then((orgId) =>
      DesktopNotifier.Instance.show(payload.user_name, payload.body, {
        id,
        kind,
        orgId,
        message: payload.uid,
      }),
    );
    if (kind === ChannelKind.Direct && latestWindow.isThis) {
      if (id === this.frozen) DesktopNotifier.playReceiveMuted();
      else DesktopNotifier.playReceive();
    }
    this.refreshOrgNumbers();
  }

  /** Messages come from all orgs of the person, and don't say from which. */
  private async orgOf(channelId: string, kind: string): Promise<string | undefined> {
    if (kind === ChannelKind.Direct || channelRecords.get(channelId)) return this.org;
    const unread = await UnreadLists.Instance.everywhere().catch(() => undefined);
    return unread?.find(({ id }) => id === channelId)?.orgId ?? this.org;
  }
}
