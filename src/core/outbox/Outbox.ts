import { AppContext } from "../server/AppContext";
import { instanceOf } from "../server/instanceOf";
import { signedOut } from "../server/sessionEvents";
import { newUuid } from "../support/ids";
import { Log } from "../support/Log";
import type { OutboxItem, OutboxKind } from "./OutboxItem";
import { OutboxRefusal } from "./OutboxRefusal";
import type { OutboxListener, OutboxSender } from "./OutboxSender";

// biome-ignore lint/suspicious/noExplicitAny: each kind knows its own content and answer
type AnySender = OutboxSender<any, any>;

/** The modules in which the senders are made, loaded when something of theirs waits. */
export type OutboxSenders = Partial<Record<OutboxKind, () => Promise<unknown>>>;

const retryStep = 3000;
const longestDelay = 30_000;

/** Sends what a person wrote: in order, once, for as long as it takes. Others use it through an `OutboxSender`. */
export class Outbox {
  private readonly senders = new Map<OutboxKind, AnySender>();
  private readonly listeners = new Map<OutboxKind, Set<OutboxListener<unknown, unknown>>>();
  private items: readonly OutboxItem[] = [];
  private readonly lists = new Map<OutboxKind, readonly OutboxItem[]>();
  /** Attempts in a row that failed, whatever their kind: they share one line. */
  private failures = 0;
  private timer?: ReturnType<typeof setTimeout>;

  static get Instance(): Outbox {
    return instanceOf(Outbox);
  }

  /** How much a sign-out would drop now. */
  get waiting(): number {
    return this.items.length;
  }

  /** Goes on with what the signed-in person wrote in an earlier run. */
  async resume(senders: OutboxSenders): Promise<void> {
    const kinds = new Set(this.items.map(({ kind }) => kind));
    await Promise.all([...kinds].map((kind) => senders[kind]?.()));
  }

  join(sender: AnySender): void {
    this.senders.set(sender.kind, sender);
    this.sendAll();
  }

  itemsOf(kind: OutboxKind): readonly OutboxItem[] {
    const list = this.lists.get(kind) ?? this.items.filter((item) => item.kind === kind);
    this.lists.set(kind, list);
    return list;
  }

  listen(kind: OutboxKind, listener: OutboxListener<unknown, unknown>): () => void {
    const listeners = this.listeners.get(kind) ?? new Set();
    this.listeners.set(kind, listeners.add(listener));
    return () => listeners.delete(listener);
  }

  add(kind: OutboxKind, lane: string, content: unknown, files: readonly File[]): OutboxItem {
    const item: OutboxItem = {
      id: newUuid(),
      kind,
      lane,
      userId: AppContext.userId,
      orgId: AppContext.orgId,
      writtenAt: Date.now(),
      content,
      files: files.map((file) => ({ file })),
      attempts: 0,
      state: "waiting",
    };
    this.items = [...this.items, item];
    this.tell(item);
    // Whoever adds an item has it in hand before the first news of it.
    queueMicrotask(() => this.sendAll());
    return item;
  }

  retry(id: string): void {
    this.change(id, { state: "waiting" });
    this.sendAll();
  }

  discard(id: string): void {
    this.items = this.items.filter((item) => item.id !== id);
    this.lists.clear();
    this.sendAll();
  }

  /** What is unsent must not go out in the name of the next person who signs in. */
  clear(): void {
    clearTimeout(this.timer);
    this.items = [];
    this.lists.clear();
    this.failures = 0;
  }

  /** Sends the first item of each lane, unless it is on its way. */
  sendAll(): void {
    clearTimeout(this.timer);
    const lanes = new Set<string>();
    for (const item of this.items) {
      const lane = `${item.kind} ${item.lane}`;
      const sender = this.senders.get(item.kind);
      if (!sender || item.state === "refused" || lanes.has(lane)) continue;
      lanes.add(lane);
      if (item.state !== "sending") void this.attempt(item, sender);
    }
  }

  private async attempt({ id, attempts }: OutboxItem, sender: AnySender): Promise<void> {
    const item = this.change(id, { state: "sending", attempts: attempts + 1 });
    if (!item) return;
    try {
      const answer = await sender.attempt(item);
      if (!this.find(id)) return;
      this.failures = 0;
      this.items = this.items.filter((other) => other.id !== id);
      this.tell({ ...item, state: "sent" }, answer);
      this.sendAll();
    } catch (failure) {
      if (!this.find(id)) return;
      Log.error(`Not sent (${item.kind}): ${Log.text(failure)}`);
      if (failure instanceof OutboxRefusal) {
        this.change(id, { state: "refused" });
        this.sendAll();
      } else {
        this.change(id, { state: "failed" });
        clearTimeout(this.timer);
        this.timer = setTimeout(() => this.sendAll(), Math.min(retryStep * this.failures, longestDelay));
        this.failures += 1;
      }
    }
  }

  private find(id: string): OutboxItem | undefined {
    return this.items.find((item) => item.id === id);
  }

  private change(id: string, changes: Partial<OutboxItem>): OutboxItem | undefined {
    const earlier = this.find(id);
    if (!earlier) return undefined;
    const item = { ...earlier, ...changes };
    this.items = this.items.map((other) => (other === earlier ? item : other));
    this.tell(item);
    return item;
  }

  private tell(item: OutboxItem, answer?: unknown): void {
    this.lists.clear();
    for (const listener of this.listeners.get(item.kind) ?? []) listener(item, answer);
  }
}

signedOut.listen(() => Outbox.Instance.clear());
window.addEventListener("online", () => Outbox.Instance.sendAll());
