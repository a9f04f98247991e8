import { AppContext } from "../server/AppContext";
import { instanceOf } from "../server/instanceOf";
import { Refusal } from "../server/Refusal";
import { personForgotten, signedOut } from "../server/sessionEvents";
import type { Visit } from "../server/Visit";
import { Log } from "../support/Log";
import { newUuid } from "../support/records/ids";
import { DeviceTable } from "../support/storage/DeviceTable";
import { StorageKeys } from "../support/storage/StorageKeys";
import { sentLag } from "../support/timing/lateLists";
import { onLineBack } from "../support/timing/whenReachable";
import { browserWindow } from "./browserWindow";
import { type OutboxFile, OutboxFiles } from "./OutboxFiles";
import type { OutboxItem, OutboxKind } from "./OutboxItem";
import { OutboxRefusal, taken } from "./OutboxRefusal";
import type { OutboxSender, TriedItem } from "./OutboxSender";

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

const retryStep = 3000;
const longestDelay = 30_000;

/** How long a request may still be under way when the line broke, when nobody waited any longer, when its page went. */
const afterBreak = 10_000;
const afterTimeout = 60_000;
const afterReload = 20_000;

function underWayAfter(failure: unknown): number {
  if (failure instanceof OutboxRefusal) return 0;
  const { name, status, statusCode = status } = (failure ?? {}) as Record<string, unknown>;
  if (name === "TimeoutError" || statusCode === 504) return afterTimeout;
  // A gateway knows as little as the client what became of the request.
  return statusCode && statusCode !== 502 ? 0 : afterBreak;
}

/** A clock that was set back must not make anybody wait for hours. */
function timeUntil(moment: number): number {
  const left = moment - Date.now();
  return left > afterTimeout + sentLag ? 0 : left;
}

/**
 * Sends what a person wrote: in order, once, for as long as it takes. Each window sends what was written in it, and
 * what closed windows left. Others use it through an `OutboxSender`.
 */
export class Outbox {
  private readonly store = new DeviceTable<KeptItem>("outbox", false, `${StorageKeys.unsent}:`);
  private readonly senders = new Map<OutboxKind, AnySender>();
  private modules: OutboxSenders = {};
  private items: readonly OutboxItem[] = [];
  private readonly lists = new Map<OutboxKind, readonly OutboxItem[]>();
  /** Items that were sent or given up in this run: the store may name them a moment longer. */
  private readonly gone = new Set<string>();
  /** Items with an attempt under way. Another set after each sign-out. */
  private atWork = new Set<string>();
  /** Items that wait for their next attempt. */
  private readonly resting = new Set<string>();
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
      browserWindow.whenClosed(window, () => void this.takeOver(window));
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

  add(
    kind: OutboxKind,
    lane: string,
    content: unknown,
    files: readonly OutboxFile[],
    visit: Visit,
  ): OutboxItem {
    visit.check();
    const item: OutboxItem = {
      id: newUuid(),
      kind,
      lane,
      userId: visit.person,
      orgId: visit.org,
      writtenAt: Date.now(),
      content,
      files,
      attempts: 0,
      state: "waiting",
    };
    this.items = [...this.items, item];
    this.store.put(asKept(item));
    this.tell(item);
    this.sendAll();
    return item;
  }

  /** An attempt has come a step further: later ones go on from there. */
  async note(id: string, content: unknown): Promise<void> {
    const { tried } = this.find(id) ?? {};
    const versions = [...(tried?.versions ?? []).slice(0, -1), content];
    this.keep(id, { content, tried: tried && { ...tried, versions } });
    await this.store.whenKept();
  }

  retry(id: string): void {
    const item = this.find(id);
    if (!item) return;
    for (const { id: file } of item.files) OutboxFiles.Instance.retry(file);
    this.resting.delete(id);
    if (item.state === "held") this.keep(id, { state: "waiting", reason: undefined });
    this.sendAll();
  }

  /** Keeps it from going out until somebody says `retry`. False: it is gone. */
  hold(id: string, reason?: string): boolean {
    return this.rewrite(id, { state: "held", reason });
  }

  revise(id: string, content: unknown, files: readonly OutboxFile[]): boolean {
    const earlier = this.find(id);
    const isRevised = this.rewrite(id, { state: "waiting", reason: undefined, content, files });
    if (earlier && isRevised) this.dropFiles(earlier);
    return isRevised;
  }

  discard(id: string): void {
    const item = this.find(id);
    if (!item) return;
    const mayBeStored = item.tried && this.senders.get(item.kind)?.lookBack;
    if (mayBeStored) this.rewrite(id, { state: "waiting", reason: undefined, isWithdrawn: true });
    else this.end(item, "dropped");
    this.sendAll();
  }

  /** What its author decides holds for an attempt that is under way, too: that only says what the server has. */
  private rewrite(id: string, changes: Partial<OutboxItem>): boolean {
    const item = this.find(id);
    if (!item || item.isWithdrawn) return false;
    this.resting.delete(id);
    this.keep(id, changes);
    this.sendAll();
    return true;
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
    this.atWork = new Set();
    this.resting.clear();
    this.failures = 0;
  }

  /** Drops what is unsent, also of closed windows. */
  forget(): void {
    this.store.clear();
  }

  /** Tries again at once what waits for its next attempt. */
  wake(): void {
    this.failures = 0;
    this.resting.clear();
    this.sendAll();
  }

  /** Brings the first item of each lane further, and all that is withdrawn. */
  private sendAll(): void {
    const taken = new Set<string>();
    /** When files were picked that are still being stored: what was chosen together keeps its order. */
    const storing = new Set<string>();
    for (const item of this.items) {
      const sender = this.senders.get(item.kind);
      const lane = `${item.kind} ${item.lane}`;
      if (!sender) continue;
      if (!item.isWithdrawn) {
        const picked = item.files.map(({ pickedAt }) => `${lane} ${pickedAt}`);
        const isBehind = picked.some((moment) => storing.has(moment));
        if (!hasStoredFiles(item) && !item.files.some(({ hasFailed }) => hasFailed)) {
          for (const moment of picked) storing.add(moment);
        }
        if (taken.has(lane) || item.state === "held" || isBehind || !hasStoredFiles(item)) continue;
        if (item.state !== "refused") taken.add(lane);
      }
      if (!this.atWork.has(item.id) && !this.resting.has(item.id)) void this.attempt(item, sender);
    }
  }

  private async attempt(item: OutboxItem, sender: AnySender): Promise<void> {
    const { atWork } = this;
    atWork.add(item.id);
    try {
      await this.bring(item, sender);
    } catch (failure) {
      // What was tried stays as unknown as it was.
      Log.error(`Not found out yet: ${Log.text(failure)}`);
      // Somebody who has left an org can't look there any more, and goes on writing in others.
      const isRefused = failure instanceof Refusal && this.find(item.id) === item && !item.isWithdrawn;
      if (isRefused) this.change(item.id, { state: "refused", reason: failure.reason });
      if (this.find(item.id)) this.rest(item.id);
    }
    atWork.delete(item.id);
    this.sendAll();
  }

  /** One step: what an earlier attempt has left on the server is found out first, and then sent, changed or removed. */
  private async bring(item: OutboxItem, sender: AnySender): Promise<void> {
    const { id, tried, isWithdrawn } = item;
    const { lookBack } = sender;
    const stored = tried && (await lookBack?.find(item as TriedItem<unknown>));
    // Its author has gone on meanwhile.
    if (this.find(id) !== item) return;
    const content = withStoredFiles(item);
    const earlier = tried?.versions ?? [];
    const hasArrived = stored !== undefined && earlier.length === 1;
    const mayStillArrive = tried && !hasArrived;
    const stillUnderWay = mayStillArrive ? timeUntil(tried.until + (lookBack ? sentLag : 0)) : 0;
    if (stillUnderWay > 0) {
      this.pause(id, Math.min(stillUnderWay, retryStep));
    } else if (isWithdrawn) {
      const isRemoved = await removed(item as TriedItem<unknown>, sender, stored);
      if (this.find(id) === item) this.end(item, isRemoved ? "dropped" : "sent", stored);
    } else if (hasArrived && isSame(earlier[0], content)) {
      this.succeed(item, stored);
    } else {
      const versions = [...earlier.filter((version) => !isSame(version, content)), content];
      const next = { versions, until: Date.now() + afterReload };
      // A reload while the request is under way must not forget it.
      this.store.put(asKept({ ...item, tried: next }));
      await this.store.whenKept();
      if (this.find(id) !== item) return;
      const sending = this.change(id, { state: "sending", attempts: item.attempts + 1, tried: next })!;
      await this.send({ ...sending, content }, sender, stored, navigator.onLine ? undefined : { tried });
    }
  }

  private async send(
    item: OutboxItem,
    sender: AnySender,
    stored: unknown,
    withoutLine: Pick<OutboxItem, "tried"> | undefined,
  ): Promise<void> {
    const { id } = item;
    const { atWork } = this;
    const outcome = await taken(sender.send(item, stored)).then(
      (answer) => ({ answer }),
      (failure) => ({ failure }),
    );
    const now = this.find(id);
    if (!now || atWork !== this.atWork) return;
    if (now.state === "sending" && "answer" in outcome) {
      this.succeed(now, outcome.answer);
      return;
    }
    const hasFailed = "failure" in outcome;
    const until = Date.now() + (hasFailed ? underWayAfter(outcome.failure) : 0);
    // What is sent without a line never leaves the device.
    const hasLeft = !withoutLine || !hasFailed || navigator.onLine;
    this.keep(id, hasLeft ? { tried: now.tried && { ...now.tried, until } } : withoutLine);
    if (now.state === "sending" && hasFailed) this.fail(id, outcome.failure);
  }

  private succeed(item: OutboxItem, answer: unknown): void {
    this.end(item, "sent", answer);
    if (this.failures > 0) this.resting.clear();
    this.failures = 0;
  }

  private end(item: OutboxItem, state: "sent" | "dropped", answer?: unknown): void {
    this.gone.add(item.id);
    this.store.delete(item.id);
    this.items = this.items.filter(({ id }) => id !== item.id);
    this.dropFiles(item);
    this.tell({ ...item, state }, answer);
  }

  private fail(id: string, failure: unknown): void {
    Log.error(`Not sent yet: ${Log.text(failure)}`);
    const isRefused = failure instanceof OutboxRefusal;
    const reason = isRefused ? failure.reason : undefined;
    if (!isRefused || !failure.isFinal) this.rest(id);
    this.change(id, { state: isRefused ? "refused" : "failed", reason });
    if (isRefused && failure.isFinal) this.hold(id, reason);
  }

  private rest(id: string): void {
    this.pause(id, Math.min(retryStep * this.failures, longestDelay));
    this.failures += 1;
  }

  private pause(id: string, milliseconds: number): void {
    this.resting.add(id);
    setTimeout(() => {
      if (this.resting.delete(id)) this.sendAll();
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
    // They hear of the items from the beginning.
    const kinds = [...new Set(left.map(({ kind }) => kind))];
    await Promise.all(kinds.map((kind) => this.modules[kind]?.().catch(Log.error)));
    const own = left.filter((item) => item.userId === AppContext.userId && isNew(item));
    this.items = [...own, ...this.items].sort((a, b) => a.writtenAt - b.writtenAt);
    for (const { id, state } of own) {
      this.keep(id, { state: state === "held" ? state : "waiting" });
    }
    this.sendAll();
  }

  /** For a change that outlives the page. Whoever hears of it may have gone on with the item, or ended it. */
  private keep(id: string, changes: Partial<OutboxItem>): void {
    this.change(id, changes);
    const item = this.find(id);
    if (item) this.store.put(asKept(item));
  }

  /** Those that no item has any more. */
  private dropFiles({ files }: OutboxItem): void {
    const isInUse = (file: OutboxFile) =>
      this.items.some((item) => item.files.some((other) => other.id === file.id));
    for (const file of files) if (!isInUse(file)) OutboxFiles.Instance.drop(file.id);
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
    const attachmentId = OutboxFiles.Instance.storedAs(id);
    return found.find((file) => file.id === id) ?? { ...lost, attachmentId, hasFailed: !attachmentId };
  });
}

/** Until now the files stood there under the ids that they have on the device. */
function withStoredFiles({ content, files }: OutboxItem): unknown {
  if (files.length === 0) return content;
  const text = files.reduce(
    (json, { id, attachmentId }) => (attachmentId ? json.replaceAll(id, attachmentId) : json),
    JSON.stringify(content),
  );
  return JSON.parse(text);
}

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

/** False: it has arrived, and stays. */
async function removed(item: TriedItem<unknown>, { lookBack }: AnySender, stored: unknown): Promise<boolean> {
  try {
    await lookBack?.remove?.(item, stored);
    return stored === undefined || lookBack?.remove !== undefined;
  } catch (failure) {
    if (failure instanceof OutboxRefusal && failure.isFinal) return false;
    throw failure;
  }
}

const hasStoredFiles = ({ files }: OutboxItem) => files.every(({ attachmentId }) => attachmentId);

browserWindow.announce();
OutboxFiles.Instance.listen((file) => Outbox.Instance.follow(file));
signedOut.listen(() => Outbox.Instance.clear());
personForgotten.listen(() => Outbox.Instance.forget());
onLineBack(() => Outbox.Instance.wake());
document.addEventListener("visibilitychange", () => {
  if (document.visibilityState !== "visible" || !AppContext.userId) return;
  Outbox.Instance.wake();
  // Somebody who comes back to this window may have closed another one.
  void Outbox.Instance.resume();
});
