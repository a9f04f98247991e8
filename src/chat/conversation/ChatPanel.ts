import { AppContext } from "../../core/server/AppContext";
import { AsyncEventName } from "../../core/server/AsyncEventName";
import { AsyncSocket } from "../../core/server/AsyncSocket";
import { EventBus } from "../../core/support/EventBus";
import { Platform } from "../../core/support/Platform";
import { Store } from "../../core/support/Store";
import { isMessage, type Packet, packetFromFrame, packetFromMessage } from "../transport/Packet";
import type { PacketSource } from "../transport/PacketService";
import { SendQueue } from "../transport/SendQueue";
import { appendOlder, insertLive, mergeNewest } from "./mergePackets";
import { type MessageBlock, regroup } from "./messageBlocks";

export type PanelState = {
  /** Newest first, those that are on their way included. */
  packets: readonly Packet[];
  /** The same messages as they are drawn. */
  blocks: readonly MessageBlock[];
  /** False until the first answer. */
  isLoaded: boolean;
  hasOlder: boolean;
  /** Why the newest, or the older messages could not be read. */
  error?: unknown;
  olderError?: unknown;
};

const pageSize = () => (Platform.isMobile ? 20 : 40);
const gapPageSize = 100;
/** After a wake-up the network takes a moment. */
const wakeDelay = 2000;
/** Milliseconds; each failure in a row adds as much, up to the longest. */
const retryStep = 3000;
const longestDelay = 30_000;
/** A push that comes this long after the last live event speaks of one that was missed. */
const longestSilence = 15_000;

/** Keeps the messages of one channel current for as long as somebody looks at it. */
export class ChatPanel extends Store<PanelState> {
  private stored: readonly Packet[] = [];
  private cursor?: string;
  /** The time of the newest message at the last reading. */
  private readTo = 0;
  /** One's own messages that the server took, but has not handed back yet. */
  private taken: readonly Packet[] = [];
  private lastFrame = Date.now();
  private reading?: Promise<void>;
  private isReadAgain = false;
  private failures = 0;
  private retry?: ReturnType<typeof setTimeout>;
  private readingOlder?: Promise<void>;
  private followers = 0;
  /** Whoever returns to a channel begins at its newest messages. */
  private isReturning = true;

  constructor(
    readonly channelId: string,
    private readonly source: PacketSource,
  ) {
    super({ packets: [], blocks: [], isLoaded: false, hasOlder: false });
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
    let wake: ReturnType<typeof setTimeout>;
    const events = [
      EventBus.subscribe(() => this.refresh(), EventBus.SystemConnected),
      EventBus.subscribe(() => {
        wake = setTimeout(() => this.refresh(), wakeDelay);
      }, EventBus.SystemWoke),
      EventBus.subscribe(() => {
        if (Date.now() - this.lastFrame > longestSilence) this.refresh();
      }, EventBus.Notification),
    ];
    const stopSending = SendQueue.listen((item, answer) => {
      if (item.lane !== this.channelId) return;
      if (item.state === "sent") {
        this.take({ ...packetFromMessage(item), id: answer?.uid ?? item.id, sending: undefined });
      }
      this.publish();
    });
    this.followers += 1;
    this.isReturning = true;
    this.refresh();
    return () => {
      this.followers -= 1;
      socket.unsubscribe(frames);
      events.forEach(EventBus.unsubscribe);
      clearTimeout(wake);
      clearTimeout(this.retry);
      stopSending();
    };
  }

  /** Reads the newest messages, and those that were missed since. A call during a reading leads to one more. */
  refresh = (): Promise<void> => {
    clearTimeout(this.retry);
    this.isReadAgain = Boolean(this.reading);
    this.reading ??= this.readNewest().finally(() => {
      this.reading = undefined;
      if (this.isReadAgain && this.followers > 0) void this.refresh();
    });
    return this.reading;
  };

  /** One page at a time. */
  loadOlder = (): Promise<void> => {
    this.readingOlder ??= this.readOlder().finally(() => {
      this.readingOlder = undefined;
    });
    return this.readingOlder;
  };

  /** Deletes a stored message, for everybody in the channel. */
  async deletePacket({ id }: Packet, source = this.source): Promise<void> {
    await source.deletePacket(id);
    this.taken = this.taken.filter((packet) => packet.id !== id);
    this.takeStored(this.stored.filter((packet) => packet.id !== id));
  }

  private async readNewest(): Promise<void> {
    const channel = this.channelId;
    const now = Date.now();
    // A live message says nothing about those before it: what was missed ends where the last reading began.
    const isReached = (packets: readonly Packet[]) => (packets.at(-1)?.time ?? 0) <= this.readTo;
    try {
      let { packets, cursor } = await this.source.page({ channel, count: pageSize() });
      // What was missed while somebody reads is closed from its new end; their place stays.
      while (cursor && !this.isReturning && this.followers > 0 && !isReached(packets)) {
        const page = await this.source.page({ channel, count: gapPageSize, after: cursor });
        packets = [...packets, ...page.packets];
        cursor = page.cursor;
      }
      const isWhole = !cursor || !isReached(packets);
      const merged = mergeNewest(this.stored, packets, { isWhole, now });
      if (merged.at(-1)?.id === packets.at(-1)?.id) this.cursor = cursor;
      this.readTo = packets[0]?.time ?? 0;
      this.isReturning = false;
      this.failures = 0;
      this.takeStored(merged, { isLoaded: true, error: undefined });
    } catch (error) {
      // What was missed would else stay away until the next one comes.
      this.failures += 1;
      const delay = Math.min(retryStep * this.failures, longestDelay);
      if (this.followers > 0) this.retry = setTimeout(this.refresh, delay);
      this.publish({ error });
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
    const isBack = this.stored.some(({ key }) => key === packet.key);
    if (!isBack) this.taken = [packet, ...this.taken];
  }

  private takeStored(stored: readonly Packet[], changes?: Partial<PanelState>): void {
    this.stored = stored;
    if (this.taken.length > 0) {
      const keys = new Set(stored.map(({ key }) => key));
      this.taken = this.taken.filter(({ key }) => !keys.has(key));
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
    this.merge({
      ...changes,
      packets,
      blocks: regroup(this.state.blocks, packets),
      hasOlder: Boolean(this.cursor),
    });
  }
}
