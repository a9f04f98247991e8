import { AppContext } from "../../core/server/AppContext";
import { AsyncEventName } from "../../core/server/AsyncEventName";
import { AsyncSocket } from "../../core/server/AsyncSocket";
import { EventBus } from "../../core/support/events/EventBus";
import { Platform } from "../../core/support/platform/Platform";
import { Renewal } from "../../core/support/state/Renewal";
import { Store } from "../../core/support/state/Store";
import { channelRecords } from "../channels/channelRecords";
import { chatsOutdated } from "../channels/chatsOutdated";
import { DeletedPackets } from "../transport/DeletedPackets";
import { isMessage, type Packet, packetFromFrame, packetFromMessage } from "../transport/Packet";
import { PacketService, type PacketSource } from "../transport/PacketService";
import { SendQueue } from "../transport/SendQueue";
import { deletePacket } from "../transport/storedPackets";
import { appendOlder, insertLive, mergeNewest } from "./mergePackets";
import { type MessageBlock, regroup } from "./messageBlocks";
import { isOwn } from "./messageRow";

type PanelState = {
  /** Newest first, those that are on their way included. */
  packets: readonly Packet[];
  /** The same messages as they are drawn. */
  blocks: readonly MessageBlock[];
  /** False until the first answer. */
  isLoaded: boolean;
  hasOlder: boolean;
  /** The time of the newest message that was in view; missing until they were read in this visit. */
  seenUntil?: number;
  /** Whether that message is the person's own, and still in view. */
  isAnswered: boolean;
  /** How often the newest messages were read. */
  readings: number;
  /** Why the newest, or the older messages could not be read. */
  error?: unknown;
  olderError?: unknown;
};

const pageSize = () => (Platform.isMobile ? 20 : 40);
const gapPageSize = 100;
/** A push that comes this long after the last live event speaks of one that was missed. */
const longestSilence = 15_000;
/** Where a company's network lets no live connection through, an open conversation is read this often. */
const readingPause = 15_000;
/** Lists can hold a message seconds after its channel's line tells of it. */
const catchUpPause = 1000;
const lagReadings = 3;
/** A server can date the line a little later than the message. */
const sameMoment = 100;

/** Keeps the messages of one channel current for as long as somebody looks at it. */
export class ChatPanel extends Store<PanelState> {
  private stored: readonly Packet[] = [];
  private cursor?: string;
  /** The time of the newest message at the last reading. */
  private readTo = 0;
  /** One's own messages that the server took, but has not handed back yet. */
  private taken: readonly Packet[] = [];
  private lastFrame = Date.now();
  private readonly newest = new Renewal(() => this.readNewest());
  private readingOlder?: Promise<void>;
  private catchingUp?: ReturnType<typeof setTimeout>;
  /** How often the last message was looked for. In the end it was deleted. */
  private search = { written: 0, readings: 0 };
  private followers = 0;
  /** Whoever returns to a channel begins at its newest messages. */
  private isReturning = true;
  /** Older messages can have been deleted while nobody looked. */
  private isOutdated = true;
  /** Whether the newest messages are in view. */
  private isAtEnd = true;

  constructor(
    readonly channelId: string,
    private readonly source: PacketSource,
  ) {
    super({ packets: [], blocks: [], isLoaded: false, hasOlder: false, isAnswered: false, readings: 0 });
    this.publish();
  }

  /** Follows the channel from now on. Answers with the way to stop. */
  open(): () => void {
    const socket = AsyncSocket.Instance;
    const frames = socket.subscribe(
      (frame) => {
        this.lastFrame = Date.now();
        if (isMessage(frame) && frame.payload.channel.uid === this.channelId) {
          this.takeStored(insertLive(this.stored, packetFromFrame(frame)));
        }
      },
      AsyncEventName.Chat,
      "ChatPanel",
    );
    const stopRenewing = chatsOutdated.listen(() => this.refresh());
    const pushes = EventBus.subscribe(() => {
      if (Date.now() - this.lastFrame > longestSilence) void this.refresh();
    }, EventBus.Notification);
    const stopSending = SendQueue.listen((item, answer) => {
      if (item.lane !== this.channelId) return;
      if (item.state === "sent") {
        this.take({ ...packetFromMessage(item), id: answer?.uid ?? item.id, sending: undefined });
      }
      this.publish();
    });
    const stopComparing = channelRecords.listen(() => this.catchUp());
    const readings = setInterval(() => {
      // After a failure, the next reading has its own time.
      if (!socket.isOpen && !document.hidden && !this.state.error) void this.refresh();
    }, readingPause);
    this.followers += 1;
    this.isReturning = true;
    this.isOutdated = true;
    this.isAtEnd = true;
    void this.refresh();
    return () => {
      this.followers -= 1;
      socket.unsubscribe(frames);
      EventBus.unsubscribe(pushes);
      stopRenewing();
      stopSending();
      stopComparing();
      clearInterval(readings);
      if (this.followers > 0) return;
      this.newest.stop();
      clearTimeout(this.catchingUp);
      this.catchingUp = undefined;
      this.publish();
    };
  }

  /** Reads the newest messages, and those that were missed since. */
  refresh = (): Promise<void> => this.newest.start();

  /** Hears whether the newest messages are in view. */
  look = (isAtEnd: boolean): void => {
    this.isAtEnd = isAtEnd;
    this.publish();
  };

  /** One page at a time. */
  loadOlder = (): Promise<void> => {
    this.readingOlder ??= this.readOlder().finally(() => {
      this.readingOlder = undefined;
    });
    return this.readingOlder;
  };

  /** Deletes a message, for everybody in the channel. */
  async deletePacket(packet: Packet, source = this.source): Promise<void> {
    const { key } = packet;
    const isSending = SendQueue.ofChannel(this.channelId).some((item) => item.id === key);
    if (isSending) SendQueue.withdraw(key);
    else await deletePacket(source, this.channelId, packet);
    const isLast = this.stored[0]?.key === key;
    this.takeStored(this.stored);
    const [last] = this.stored;
    if (isLast) {
      channelRecords.changeEverywhere([this.channelId], { message: last?.body, lastWrite: last?.createdAt });
    }
  }

  /** For news of something that this person can't see any more. Those of others stay with them. */
  async cleanUp({ id }: Packet): Promise<void> {
    await PacketService.Instance.deletePacket(id).catch(() => {});
    DeletedPackets.add(id);
    this.takeStored(this.stored);
  }

  /** When its last message was written, or the last of one's own, where that isn't here yet. */
  private get awaited(): number {
    const written = Date.parse(channelRecords.get(this.channelId)?.lastWrite ?? "") || 0;
    if (written > (this.stored[0]?.time ?? 0) + sameMoment) return written;
    return this.taken[0]?.time ?? 0;
  }

  /** Each reading ends here again. */
  private catchUp(): void {
    const { awaited: written } = this;
    if (this.followers === 0 || !this.state.isLoaded || !written || this.catchingUp) return;
    if (written !== this.search.written) this.search = { written, readings: 0 };
    if (this.search.readings === lagReadings) return;
    this.catchingUp = setTimeout(() => {
      this.catchingUp = undefined;
      if (!this.awaited) return;
      this.search.readings += 1;
      void this.refresh();
    }, catchUpPause);
  }

  private async readNewest(): Promise<void> {
    const channel = this.channelId;
    const now = Date.now();
    // A live message says nothing about those before it: what was missed ends where the last reading began.
    // Others of that moment may stand on the next page.
    const isReached = (packets: readonly Packet[]) => (packets.at(-1)?.time ?? 0) < this.readTo;
    try {
      let { packets, cursor } = await this.source.page({ channel, count: pageSize() });
      // Who has begun to read older ones keeps their place until they are back.
      const isBegunAnew = this.isOutdated && (this.isAtEnd || !this.readTo);
      // What was missed while somebody reads is closed from its new end.
      while (cursor && !isBegunAnew && this.followers > 0 && !isReached(packets)) {
        const page = await this.source.page({ channel, count: gapPageSize, after: cursor });
        packets = [...packets, ...page.packets];
        cursor = page.cursor;
        this.takeStored(mergeNewest(this.stored, packets, { isWhole: false, now }));
      }
      const isWhole = !cursor || isBegunAnew || !isReached(packets);
      const merged = mergeNewest(this.stored, packets, { isWhole, now });
      if (merged.at(-1)?.id === packets.at(-1)?.id) this.cursor = cursor;
      this.readTo = packets[0]?.time ?? 0;
      this.isReturning = false;
      if (isBegunAnew) this.isOutdated = false;
      this.takeStored(merged, { isLoaded: true, error: undefined, readings: this.state.readings + 1 });
      this.catchUp();
    } catch (error) {
      this.publish({ error });
      throw error;
    }
  }

  private async readOlder(): Promise<void> {
    const after = this.cursor;
    if (!after) return;
    try {
      const page = await this.source.page({ channel: this.channelId, count: pageSize(), after });
      // The list was begun anew meanwhile.
      if (after !== this.cursor) return;
      this.cursor = page.cursor;
      this.takeStored(appendOlder(this.stored, page.packets), { olderError: undefined });
    } catch (olderError) {
      this.publish({ olderError });
    }
  }

  private take(packet: Packet): void {
    const isBack = this.stored.some(({ id, key }) => id === packet.id || key === packet.key);
    if (isBack) return;
    this.taken = [packet, ...this.taken];
    // Its live event can have got lost with the line.
    this.catchUp();
  }

  private takeStored(stored: readonly Packet[], changes?: Partial<PanelState>): void {
    this.stored = DeletedPackets.without(stored);
    if (this.taken.length > 0) {
      const names = new Set(stored.flatMap(({ id, key }) => [id, key]));
      const isBack = ({ id, key }: Packet) => names.has(id) || names.has(key);
      this.taken = this.taken.filter((packet) => !isBack(packet) && !DeletedPackets.isDeleted(packet));
    }
    this.publish(changes);
  }

  private publish(changes?: Partial<PanelState>): void {
    const own = new Set(
      this.stored.slice(0, 100).map(({ key, userId }) => userId === AppContext.userId && key),
    );
    const waiting = SendQueue.ofChannel(this.channelId)
      // The live event can be here before the answer.
      .filter(({ id }) => !own.has(id))
      .map(packetFromMessage)
      .reverse();
    const packets = [...waiting, ...this.taken, ...this.stored];
    const [newest] = this.stored;
    const seenUntil = this.isAtEnd ? (newest?.time ?? 0) : this.state.seenUntil;
    const isAnswered = this.isAtEnd && newest !== undefined && isOwn(newest);
    this.merge({
      ...changes,
      isAnswered,
      seenUntil: this.isReturning || this.followers === 0 ? undefined : seenUntil,
      packets,
      blocks: regroup(this.state.blocks, packets),
      hasOlder: Boolean(this.cursor),
    });
  }
}
