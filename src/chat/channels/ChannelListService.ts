import { useSyncExternalStore } from "react";
import { AppContext } from "../../core/server/AppContext";
import { AsyncEventName } from "../../core/server/AsyncEventName";
import { AsyncSocket } from "../../core/server/AsyncSocket";
import type { ChatEvent } from "../../core/server/asyncFrames";
import type { GraphWatch } from "../../core/server/GraphWatch";
import { instanceOf } from "../../core/server/instanceOf";
import { signedOut } from "../../core/server/sessionEvents";
import type { BusFilter, BusHandler } from "../../core/support/busEvents";
import { ChannelId } from "../../core/support/ChannelId";
import { EventBus } from "../../core/support/EventBus";
import { Listeners } from "../../core/support/Listeners";
import { LocalStore } from "../../core/support/LocalStore";
import { Log } from "../../core/support/Log";
import { StorageKeys } from "../../core/support/StorageKeys";
import { ProfileBatcher } from "../../people/users/ProfileBatcher";
import { UserService } from "../../people/users/UserService";
import { archivedContacts } from "./archivedContacts";
import { type ChannelDisplay, channelToDisplay } from "./ChannelDisplay";
import { ChannelKind } from "./ChannelKind";
import { ChannelNameRegistry } from "./ChannelNameRegistry";
import { type Channel, ChannelService } from "./ChannelService";
import { type ChannelSetting, ChannelSettingsService } from "./ChannelSettingsService";
import { combineChannels, contactToDisplay } from "./combineChannels";
import { managedStatuses } from "./managedStatuses";

const refreshPeriod = 180_000;
const retryDelay = 30_000;

/** Keeps the current org's list of chats for every screen. */
export class ChannelListService extends Listeners {
  static readonly channelToDisplay = channelToDisplay;

  private orgId?: string;
  private contacts: readonly ChannelSetting[] = [];
  private channels: readonly Channel[] = [];
  private combined: readonly ChannelDisplay[] = [];
  /** Whether both lists have been read. */
  private answered = new Set<string>();
  /** The newest messages that came by the live connection after the lists were read. */
  private readonly news = new Map<string, { message: string; lastWrite: string }>();
  private watches: GraphWatch[] = [];
  private stopWatching: (() => void)[] = [];

  static get Instance(): ChannelListService {
    return instanceOf(ChannelListService);
  }

  /** The other person of a direct channel. */
  static userFromDirect(channelId?: string): string {
    return ChannelId.xorUid(AppContext.userId, channelId) ?? "";
  }

  static subscribe<Filter extends BusFilter>(filter: Filter, handler: BusHandler<Filter>): string {
    return EventBus.subscribe(handler, filter);
  }

  static unsubscribe(id?: string): void {
    if (id) EventBus.unsubscribe(id);
  }

  constructor() {
    super();
    AsyncSocket.Instance.subscribe((frame) => this.hear(frame), AsyncEventName.Chat, "ChannelList");
    EventBus.subscribe(() => this.recombine(), EventBus.ChannelRefreshArchived);
    signedOut.listen(() => this.leave());
  }

  /** Newest write first, without the person's own channel. */
  get combinedList(): readonly ChannelDisplay[] {
    return this.combined;
  }

  get isComplete(): boolean {
    return this.answered.size === 2;
  }

  get channelGroupList(): readonly Channel[] {
    return this.channels;
  }

  /** Follows the current org from now on. */
  start(): void {
    const { orgId } = AppContext;
    if (!orgId || orgId === this.orgId) return;
    this.leave();
    this.orgId = orgId;
    this.follow("direct", ChannelSettingsService.Instance.watch({}), ({ channelSettings }) => {
      // An empty answer comes from a server that is still gathering them.
      if (!channelSettings?.length) return;
      this.contacts = channelSettings;
      this.learnNames(channelSettings);
    });
    const channels = ChannelService.Instance.watch({});
    channels.startPolling(refreshPeriod);
    this.follow("group", channels, ({ channels: answer }) => this.takeChannels(answer?.entries ?? []));
  }

  refresh(): void {
    for (const watch of this.watches) watch.refetch().catch(Log.error);
  }

  findChannel(channelId: string): ChannelDisplay | undefined {
    const known = this.combined.find((line) => line.channelId === channelId);
    if (known) return known;
    return channelId === AppContext.selfChannel ? { kind: ChannelKind.Self, channelId } : undefined;
  }

  /** Adds whoever wrote directly and is no contact yet. */
  verifyList(entries: readonly { id?: string | null; kind?: string | null }[]): void {
    for (const { id, kind } of entries) if (id && kind === ChannelKind.Direct) this.verifyDirectPair(id);
  }

  verifyDirectPair(channelId: string): void {
    const peer = ChannelListService.userFromDirect(channelId);
    const isKnown = this.contacts.some((contact) => contact.channelId === channelId);
    // Before the contacts are read nobody can tell who is missing.
    if (!this.answered.has("direct") || (isKnown && !archivedContacts.has(peer))) return;
    ChannelSettingsService.Instance.modifyList([peer], []).catch(Log.error);
  }

  updateManaged(channelId: string, status: string): void {
    managedStatuses.change(channelId, status);
  }

  getManagedStatus(channelId: string): string | undefined {
    return managedStatuses.get(channelId);
  }

  private follow<Data>(kind: string, watch: GraphWatch<Data>, take: (data: Data) => void): void {
    let retry: ReturnType<typeof setTimeout>;
    const subscription = watch.subscribe(
      ({ data }) => {
        take(data);
        this.answered.add(kind);
        this.recombine(kind as "direct" | "group");
      },
      (failure) => {
        Log.error(`Error reading from ${kind}: ${Log.text(failure)}`);
        clearTimeout(retry);
        retry = setTimeout(() => watch.refetch().catch(() => {}), retryDelay);
      },
    );
    this.watches.push(watch as GraphWatch);
    this.stopWatching.push(() => {
      clearTimeout(retry);
      subscription.unsubscribe();
      watch.stopPolling();
    });
  }

  private takeChannels(channels: readonly Channel[]): void {
    LocalStore.Instance.setOrgItem(StorageKeys.channelCount, String(channels.length));
    this.channels = channels;
    for (const { id, name, kind, managedStatus } of channels) {
      ChannelNameRegistry.registerName(id!, name, kind);
      if (kind === ChannelKind.Managed) managedStatuses.learn(id!, managedStatus);
    }
  }

  /** The kind is known at once; the name follows with the person's profile. */
  private learnNames(contacts: readonly ChannelSetting[]): void {
    for (const { channelId, kind } of contacts) {
      ChannelNameRegistry.registerName(channelId!, undefined, kind);
      ProfileBatcher.Instance.requestProfile(ChannelListService.userFromDirect(channelId!)).then(
        (profile) => ChannelNameRegistry.registerName(channelId!, UserService.displayName(profile), kind),
        () => {},
      );
    }
  }

  /** A message moves its chat to the top at once. */
  private hear({ payload, timestamp }: ChatEvent): void {
    if (payload.action !== "message") return;
    this.news.set(payload.channel.uid, { message: payload.body, lastWrite: timestamp });
    if (this.combined.some(({ channelId }) => channelId === payload.channel.uid)) this.recombine();
  }

  private recombine(kind?: "direct" | "group"): void {
    const known = new Set(this.combined.map(({ channelId }) => channelId));
    const lines = [
      ...this.contacts.map(contactToDisplay),
      ...this.channels.map((channel) => channelToDisplay(channel)),
    ];
    this.combined = combineChannels(lines, this.news);
    const hasNew = this.combined.some(({ channelId }) => !known.has(channelId));
    if (kind === "direct") EventBus.send(hasNew ? EventBus.ChannelDirect : EventBus.ChannelDirectData);
    if (kind === "group") EventBus.send(hasNew ? EventBus.ChannelGroup : EventBus.ChannelGroupData);
    this.tell();
  }

  private leave(): void {
    for (const stop of this.stopWatching) stop();
    this.stopWatching = [];
    this.watches = [];
    this.orgId = undefined;
    this.contacts = [];
    this.channels = [];
    this.answered = new Set();
    this.news.clear();
    this.recombine();
  }
}

/** The org's chats, drawn again when they change. */
export function useChannelList(): readonly ChannelDisplay[] {
  const { Instance } = ChannelListService;
  return useSyncExternalStore(Instance.listen, () => Instance.combinedList);
}
