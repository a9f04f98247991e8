import { AppContext } from "../../core/server/AppContext";
import { AsyncEventName } from "../../core/server/AsyncEventName";
import { AsyncSocket } from "../../core/server/AsyncSocket";
import type { ChatEvent } from "../../core/server/asyncFrames";
import { instanceOf } from "../../core/server/instanceOf";
import { signedOut } from "../../core/server/sessionEvents";
import { Log } from "../../core/support/Log";
import { Renewal } from "../../core/support/state/Renewal";
import { debounce, throttle } from "../../core/support/timing/debounce";
import { untilListed } from "../../core/support/timing/lateLists";
import { ProfileBatcher } from "../../people/users/ProfileBatcher";
import { type ChannelDisplay, channelToDisplay, contactToDisplay, userFromDirect } from "./ChannelDisplay";
import { ChannelKind } from "./ChannelKind";
import { ChannelService } from "./ChannelService";
import { ChannelSettingsService } from "./ChannelSettingsService";
import { channelRecords } from "./channelRecords";
import { chatsOutdated, countsPause, readChats } from "./chatsOutdated";
import { ManagedStatus } from "./ManagedStatus";

/** What is read on another device comes in bursts. */
const newsDelay = 2000;

const isDirect = ({ kind }: ChannelDisplay) => kind === ChannelKind.Direct;

/** Keeps the records of the current org's chats up to date. */
export class ChannelListService {
  private orgId?: string;
  private firstReading?: Promise<void>;
  private endFirstReading = () => {};
  /** The lists that have been read. */
  private readonly answered = new Set<Renewal>();
  private readonly contacts = new Renewal(() => this.readContacts());
  private readonly channels = new Renewal(() => this.readChannels());

  static get Instance(): ChannelListService {
    return instanceOf(ChannelListService);
  }

  constructor() {
    AsyncSocket.Instance.subscribe((frame) => this.hear(frame), AsyncEventName.Chat, "ChannelList");
    // The person has read or archived something on another device.
    const readContacts = debounce(() => this.orgId && this.contacts.start(), newsDelay);
    const hearCounts = throttle(readContacts, countsPause);
    AsyncSocket.Instance.subscribe(hearCounts, AsyncEventName.GlobalCounts, "ChannelList");
    chatsOutdated.listen(() => this.refresh());
    signedOut.listen(() => this.leave());
  }

  get isComplete(): boolean {
    return this.answered.size === 2;
  }

  /** Follows this org from now on. */
  start(orgId: string): void {
    if (orgId === this.orgId) return;
    this.leave();
    this.orgId = orgId;
    this.firstReading = new Promise((resolve) => {
      this.endFirstReading = resolve;
    });
    readChats();
  }

  async refresh(): Promise<void> {
    if (!this.orgId) return;
    const { endFirstReading } = this;
    await Promise.all([this.contacts.start(), this.channels.start()]);
    endFirstReading();
  }

  /** After something was added or changed. */
  async lookAgain(): Promise<void> {
    const { firstReading } = this;
    // Another org has been opened.
    const isLeft = () => firstReading !== this.firstReading;
    await untilListed(async () => isLeft() || this.refresh(), isLeft);
  }

  /** Gets what is unread into the lists: a new group may be counted before they have it. */
  async verifyList(): Promise<void> {
    // Before the lists are read nobody can tell what they lack.
    await this.firstReading;
    const hidden = [...channelRecords.state.values()].filter(
      ({ unread, isListed, kind }) => unread && !isListed && kind !== ChannelKind.Self,
    );
    for (const line of hidden.filter(isDirect)) this.verifyDirectPair(line.channelId);
    if (!hidden.every(isDirect)) void this.channels.start();
  }

  /** Whoever talks directly with the person is one of their contacts. */
  verifyDirectPair(channelId: string): void {
    if (!this.answered.has(this.contacts) || channelRecords.get(channelId)?.isListed) return;
    ChannelSettingsService.Instance.modifyList([userFromDirect(channelId)], []).then(
      this.contacts.start,
      Log.error,
    );
  }

  private async readContacts(): Promise<void> {
    const { orgId } = this;
    const askedAt = channelRecords.now;
    const { data } = await ChannelSettingsService.Instance.list({}, { fetchPolicy: "no-cache" });
    if (orgId !== this.orgId) return;
    this.answered.add(this.contacts);
    const contacts = (data.channelSettings ?? []).map(contactToDisplay);
    // People are searched by their names, which come with their profiles.
    for (const { channelId } of contacts) {
      ProfileBatcher.Instance.requestProfile(userFromDirect(channelId)).catch(() => {});
    }
    // A server that is still gathering them names nobody, too.
    if (contacts.length === 0) return;
    channelRecords.learn(askedAt, contacts, ({ kind, isListed }) => ({
      isListed: isListed && kind !== ChannelKind.Direct,
    }));
  }

  private async readChannels(): Promise<void> {
    const { orgId } = this;
    const askedAt = channelRecords.now;
    const { data } = await ChannelService.Instance.list({}, { fetchPolicy: "no-cache" });
    if (orgId !== this.orgId) return;
    this.answered.add(this.channels);
    const channels = (data.channels?.entries ?? []).map((channel) => ({
      ...channelToDisplay(channel),
      isListed: true,
    }));
    channelRecords.learn(askedAt, channels, (line) => ({
      // It may have been closed, or the person taken out of it: whoever shows it asks.
      isListed: isDirect(line) ? line.isListed : undefined,
    }));
  }

  /** A message moves its chat to the top at once. */
  private hear({ payload, source, timestamp }: ChatEvent): void {
    if (payload.action !== "message") return;
    const { uid: id, kind } = payload.channel;
    const { managedStatus, lastWrite } = channelRecords.get(id) ?? {};
    if (Date.parse(timestamp) < Date.parse(lastWrite ?? "")) return;
    // Whoever handles the channel sees that somebody waits for an answer.
    const isOpenAgain =
      kind === ChannelKind.Managed &&
      source.uid !== AppContext.userId &&
      managedStatus !== ManagedStatus.Escalate;
    channelRecords.change([id], {
      message: payload.body ?? "",
      lastWrite: timestamp,
      managedStatus: isOpenAgain ? ManagedStatus.Pending : managedStatus,
    });
    if (kind === ChannelKind.Direct) this.verifyDirectPair(id);
  }

  private leave(): void {
    this.orgId = undefined;
    this.contacts.stop();
    this.channels.stop();
    this.answered.clear();
    channelRecords.clear();
  }
}
