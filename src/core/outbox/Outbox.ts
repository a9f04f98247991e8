import { AppContext } from "../server/AppContext";
import { instanceOf } from "../server/instanceOf";
import { personForgotten, signedOut } from "../server/sessionEvents";
import { DeviceTable } from "../support/DeviceTable";
import { newUuid } from "../support/ids";
import { Log } from "../support/Log";
import { browserWindow } from "./browserWindow";
import { type OutboxFile, OutboxFiles } from "./OutboxFiles";
import type { OutboxItem, OutboxKind } from "./OutboxItem";
import { OutboxRefusal } from "./OutboxRefusal";
import type { OutboxSender } from "./OutboxSender";

// biome-ignore lint/suspicious/noExplicitAny: each kind knows its own content and answer
type AnySender = OutboxSender<any, any>;

/** The modules in which the senders are made, loaded when something of theirs waits. */
export type OutboxSenders = Partial<Record<OutboxKind, () => Promise<unknown>>>;

/** An item as it lies on the device; its files have a table of their own. */
export type KeptItem = Omit<OutboxItem, "files"> & {
  readonly files: readonly { readonly id: string; readonly name: string }[];
  /** The browser window that sends it. */
  readonly window: string;
};

const asKept = (item: OutboxItem): KeptItem => ({
  ...item,
  files: item.files.map(({ id, file }) => ({ id, name: file.name })),
  window: browserWindow.id,
});

/** A device that doesn't answer must not keep things from being sent. */
const longestWrite = 5000;
const retryStep = 3000;
const longestDelay = 30_000;
/** How long a server may go on with a request after the connection broke, or after the client gave up waiting. */
const usualServer = 2000;
const slowServer = 60_000;
/** How long after something was written its request may still be under way, when the window that sent it is gone. */
const interruptedRequest = 10_000;

/**
 * Sends what a person wrote: in order, once, for as long as it takes. Each window sends what was written in it, and
 * what closed windows left. Others use it through an `OutboxSender`.
 */
export class Outbox {
  private readonly store = new DeviceTable<KeptItem>("outbox");
  private readonly senders = new Map<OutboxKind, AnySender>();
  private modules: OutboxSenders = {};
  private items: readonly OutboxItem[] = [];
  private readonly lists = new Map<OutboxKind, readonly OutboxItem[]>();
  /** Items that were sent or given up in this run: the store may name them a moment longer. */
  private readonly gone = new Set<string>();
  /** Items that the device doesn't keep yet: a reload while their request is under way would forget them. */
  private readonly unwritten = new Set<string>();
  /** Items that failed and wait for their next attempt. */
  private readonly resting = new Set<string>();
  /** Items that the server may still be storing, though its answer is lost: to ask for them now would be too early. */
  private readonly settling = new Set<string>();
  /** Failures in a row, whatever was sent: all share one line. */
  private failures = 0;

  static get Instance(): Outbox {
    return instanceOf(Outbox);
  }

  /** What a sign-out would drop, of all windows. */
  async listWaiting(): Promise<KeptItem[]> {
    const stored = await this.store.read();
    const left = stored.filter(({ id }) => !this.gone.has(id));
    return [...new Map([...left, ...this.items.map(asKept)].map((item) => [item.id, item])).values()];
  }

  /** Goes on with what the signed-in person wrote before, in this window and in those that are closed by now. */
  async resume(modules = this.modules): Promise<void> {
    this.modules = modules;
    const stored = await this.store.read();
    void OutboxFiles.Instance.tidy(stored.flatMap(({ files }) => files.map(({ id }) => id)));
    for (const { id, userId } of stored) if (userId !== AppContext.userId) this.store.delete(id);
    for (const window of new Set(stored.map((item) => item.window))) {
      if (window === browserWindow.id) void this.takeOver(window);
      else browserWindow.whenClosed(window, () => this.takeOver(window));
    }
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

  add(kind: OutboxKind, lane: string, content: unknown, files: readonly OutboxFile[]): OutboxItem {
    const item: OutboxItem = {
      id: newUuid(),
      kind,
      lane,
      userId: AppContext.userId,
      orgId: AppContext.orgId,
      writtenAt: Date.now(),
      content,
      files,
      attempts: 0,
      state: "waiting",
    };
    this.items = [...this.items, item];
    this.keep(item);
    this.tell(item);
    this.unwritten.add(item.id);
    void this.whenKept().then(() => {
      if (this.unwritten.delete(item.id)) this.sendAll();
    });
    return item;
  }

  /** An attempt has come a step further: later ones go on from there. */
  async note(id: string, content: unknown): Promise<void> {
    this.keep(this.change(id, { content }));
    await this.whenKept();
  }

  /** From then on, all that was added until now outlives the page. */
  async whenKept(): Promise<void> {
    await Promise.race([this.store.settled, new Promise((resolve) => setTimeout(resolve, longestWrite))]);
  }

  retry(id: string): void {
    const item = this.find(id);
    if (!item) return;
    for (const { id: file } of item.files) OutboxFiles.Instance.retry(file);
    this.resting.delete(id);
    if (item.state === "held") this.keep(this.change(id, { state: "waiting", reason: undefined }));
    this.sendAll();
  }

  /** Keeps it from going out until somebody says `retry`. False: it is on its way, or gone. */
  hold(id: string, reason?: string): boolean {
    const item = this.find(id);
    if (!item || item.state === "sending") return false;
    this.keep(this.change(id, { state: "held", reason }));
    this.sendAll();
    return true;
  }

  discard(id: string): void {
    const item = this.find(id);
    if (!item) return;
    this.drop(item);
    this.tell({ ...item, state: "dropped" });
    this.sendAll();
  }

  /** A file is stored a little further, or not at all. */
  follow(file: OutboxFile): void {
    for (const { id, files, state } of this.items) {
      if (!files.some((own) => own.id === file.id)) continue;
      const isStopped = file.hasFailed && state !== "held";
      this.change(id, {
        files: files.map((own) => (own.id === file.id ? file : own)),
        ...(isStopped && { state: "failed" }),
      });
    }
    if (file.attachmentId) this.sendAll();
  }

  /** What is unsent must not go out in the name of the next person who signs in. */
  clear(): void {
    this.items = [];
    this.lists.clear();
    this.unwritten.clear();
    this.resting.clear();
    this.settling.clear();
    this.failures = 0;
  }

  /** Drops what is unsent, also of closed windows. */
  forget(): void {
    this.store.clear();
  }

  /** Tries again at once what waits for its next attempt. */
  wake(): void {
    this.resting.clear();
    this.sendAll();
  }

  /** Sends the first item of each lane, unless it is on its way. */
  private sendAll(): void {
    const taken = new Set<string>();
    for (const item of this.items) {
      const sender = this.senders.get(item.kind);
      const lane = `${item.kind} ${item.lane}`;
      if (!sender || taken.has(lane)) continue;
      if (item.state === "held" || !hasStoredFiles(item)) continue;
      if (item.state !== "refused") taken.add(lane);
      if (item.state === "sending" || this.unwritten.has(item.id)) continue;
      if (this.resting.has(item.id) || this.settling.has(item.id)) continue;
      void this.attempt(item, sender);
    }
  }

  private async attempt({ id, attempts }: OutboxItem, sender: AnySender): Promise<void> {
    const item = this.change(id, { state: "sending", attempts: attempts + 1 });
    if (!item) return;
    try {
      const answer = await sender.attempt(item);
      if (!this.find(id)) return;
      this.drop(item);
      this.tell({ ...item, state: "sent" }, answer);
      if (this.failures > 0) this.resting.clear();
      this.failures = 0;
      this.sendAll();
    } catch (failure) {
      this.fail(id, failure);
    }
  }

  private fail(id: string, failure: unknown): void {
    if (!this.find(id)) return;
    Log.error(`Not sent yet: ${Log.text(failure)}`);
    const isRefused = failure instanceof OutboxRefusal;
    const reason = isRefused ? failure.reason : undefined;
    if (isRefused && failure.isFinal) {
      this.change(id, { state: "refused", reason });
      this.hold(id, reason);
      return;
    }
    this.pause(id, this.resting, Math.min(retryStep * this.failures, longestDelay));
    if (!isRefused && navigator.onLine) {
      const isSlow = (failure as Error | undefined)?.name === "TimeoutError";
      this.pause(id, this.settling, isSlow ? slowServer : usualServer);
    }
    this.failures += 1;
    this.change(id, { state: isRefused ? "refused" : "failed", reason });
    this.sendAll();
  }

  private pause(id: string, waiting: Set<string>, milliseconds: number): void {
    waiting.add(id);
    setTimeout(() => {
      if (waiting.delete(id)) this.sendAll();
    }, milliseconds);
  }

  private async takeOver(window: string): Promise<void> {
    const stored = await this.store.read();
    const isNew = ({ id }: { id: string }) => !this.find(id) && !this.gone.has(id);
    const left = await Promise.all(
      stored
        .filter((item) => item.window === window && item.userId === AppContext.userId && isNew(item))
        .map(async (item) => ({ ...item, files: await filesOf(item) })),
    );
    this.items = [...left.filter(isNew), ...this.items].sort((a, b) => a.writtenAt - b.writtenAt);
    for (const { id, attempts, writtenAt, state } of left) {
      // How far the last attempt came is unknown.
      this.keep(this.change(id, { attempts: attempts || 1, state: state === "held" ? state : "waiting" }));
      const underWay = writtenAt + interruptedRequest - Date.now();
      if (underWay > 0) this.pause(id, this.settling, underWay);
    }
    await Promise.all([...new Set(left.map(({ kind }) => kind))].map((kind) => this.modules[kind]?.()));
    this.sendAll();
  }

  private keep(item?: OutboxItem): void {
    if (item) this.store.put(asKept(item));
  }

  private drop({ id, files }: OutboxItem): void {
    this.gone.add(id);
    this.store.delete(id);
    this.items = this.items.filter((item) => item.id !== id);
    const isShared = (file: OutboxFile) =>
      this.items.some((item) => item.files.some((other) => other.id === file.id));
    for (const file of files) if (!isShared(file)) OutboxFiles.Instance.drop(file.id);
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
    this.senders.get(item.kind)?.tell(item, answer);
  }
}

/** A file that the device has lost keeps its place: without it, the item isn't what its author wrote. */
async function filesOf({ files, orgId, writtenAt }: KeptItem): Promise<OutboxFile[]> {
  const found = await OutboxFiles.Instance.load(files.map(({ id }) => id));
  return files.map(({ id, name }) => {
    const lost = { id, file: { name, type: "" } as File, orgId, pickedAt: writtenAt, progress: 0 };
    return found.find((file) => file.id === id) ?? { ...lost, hasFailed: true };
  });
}

const hasStoredFiles = ({ files }: OutboxItem) => files.every(({ attachmentId }) => attachmentId);

browserWindow.announce();
OutboxFiles.Instance.listen((file) => Outbox.Instance.follow(file));
signedOut.listen(() => Outbox.Instance.clear());
personForgotten.listen(() => Outbox.Instance.forget());
window.addEventListener("online", () => Outbox.Instance.wake());
document.addEventListener("visibilitychange", () => {
  if (document.visibilityState !== "visible" || !AppContext.userId) return;
  Outbox.Instance.wake();
  // Somebody who comes back to this window may have closed another one.
  void Outbox.Instance.resume();
});
