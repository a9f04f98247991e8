import { useSyncExternalStore } from "react";
import { signedOut } from "../../core/server/sessionEvents";
import { Store } from "../../core/support/state/Store";
import { type ChannelDisplay, isClosed, userFromDirect } from "./ChannelDisplay";
import { ChannelKind } from "./ChannelKind";

type Changes = Partial<ChannelDisplay>;
type News = Changes & { channelId: string };

const keyOf = (channelId: string, field: string) => `${channelId} ${field}`;
const keysOf = (ids: readonly string[], changes: Changes) =>
  ids.flatMap((id) => Object.keys(changes).map((field) => keyOf(id, field)));

/** The other windows of this browser, which show the same chats. */
const windows = new BroadcastChannel("chats");

/**
 * The one record of each channel: the server's answers, live messages, own actions and other windows change it, and
 * whatever shows a channel reads it here.
 */
class ChannelRecords extends Store<ReadonlyMap<string, ChannelDisplay>> {
  private changes = 0;
  /** By channel and field: who reads a chat says nothing about its last message. */
  private readonly changedAt = new Map<string, number>();
  /** The fields of each change that the server is being asked for. */
  private readonly saving = new Set<readonly string[]>();
  private sorted?: { from: unknown; lines: readonly ChannelDisplay[] };

  constructor() {
    super(new Map());
    windows.onmessage = ({ data: { ids, changes } }) => this.change(ids, changes);
  }

  get(channelId?: string | null): ChannelDisplay | undefined {
    return this.state.get(channelId ?? "");
  }

  /** The person's chats without their own channel, the latest written first; those without a message come last. */
  get list(): readonly ChannelDisplay[] {
    if (this.sorted?.from !== this.state) this.sorted = { from: this.state, lines: sort(this.state) };
    return this.sorted.lines;
  }

  /** To be taken before the server is asked, for `learn`. */
  get now(): number {
    return this.changes;
  }

  /** Takes over an answer, except for what has changed here since it was asked for. */
  learn(askedAt: number, lines: readonly News[], missing?: (record: ChannelDisplay) => Changes): void {
    const records = new Map(this.state);
    const saving = new Set([...this.saving].flat());
    const take = (id: string, changes: Changes) => {
      const record = records.get(id);
      const isNews = ([field]: [string, unknown]) => {
        const key = keyOf(id, field);
        return !saving.has(key) && (this.changedAt.get(key) ?? 0) <= askedAt;
      };
      const news = record ? Object.fromEntries(Object.entries(changes).filter(isNews)) : changes;
      const next = { kind: "", ...record, ...news, channelId: id };
      if (next.kind === ChannelKind.Direct) next.userId = userFromDirect(id);
      records.set(id, next);
    };
    if (missing) {
      const named = new Set(lines.map(({ channelId }) => channelId));
      for (const [id, record] of this.state) if (!named.has(id)) take(id, missing(record));
    }
    for (const line of lines) take(line.channelId, line);
    this.set(records);
  }

  /** Something happened to channels; of those that are not known the server will tell. */
  change(ids: readonly string[], changes: Changes): void {
    const records = new Map(this.state);
    for (const id of ids) {
      const record = records.get(id);
      if (record) records.set(id, { ...record, ...changes });
    }
    this.stamp(keysOf(ids, changes));
    this.set(records);
  }

  /** The same for something that only this window was told. */
  changeEverywhere(ids: readonly string[], changes: Changes): void {
    this.change(ids, changes);
    windows.postMessage({ ids, changes });
  }

  /** Shows at once what the server is asked to change, and takes it back when the answer is no. */
  async save(ids: readonly string[], changes: Changes, answer: Promise<unknown>): Promise<void> {
    const before = ids.flatMap((id) => this.get(id) ?? []);
    const question = keysOf(ids, changes);
    this.saving.add(question);
    this.change(ids, changes);
    try {
      await answer;
      windows.postMessage({ ids, changes });
    } catch (failure) {
      for (const record of before) this.takeBack(record, changes);
      throw failure;
    } finally {
      this.saving.delete(question);
      this.stamp(question);
    }
  }

  clear(): void {
    this.changedAt.clear();
    this.set(new Map());
  }

  private takeBack(before: ChannelDisplay, changes: Changes): void {
    const now = this.get(before.channelId);
    const fields = Object.keys(changes) as (keyof ChannelDisplay)[];
    // Whoever changed it again meanwhile keeps that.
    if (!now || fields.some((field) => now[field] !== changes[field])) return;
    this.change([before.channelId], Object.fromEntries(fields.map((field) => [field, before[field]])));
  }

  private stamp(keys: readonly string[]): void {
    this.changes += 1;
    for (const key of keys) this.changedAt.set(key, this.changes);
  }
}

const timeOf = ({ lastWrite }: ChannelDisplay) =>
  lastWrite ? Date.parse(lastWrite) : Number.NEGATIVE_INFINITY;
const isDirect = ({ kind }: ChannelDisplay) => Number(kind === ChannelKind.Direct);

const sort = (records: ReadonlyMap<string, ChannelDisplay>) =>
  [...records.values()]
    .filter((line) => line.isListed && !isClosed(line) && line.kind !== ChannelKind.Self)
    .map((line) => ({ line, written: timeOf(line) }))
    .sort((a, b) => (a.written === b.written ? isDirect(b.line) - isDirect(a.line) : b.written - a.written))
    .map(({ line }) => line);

export const channelRecords = new ChannelRecords();

signedOut.listen(() => channelRecords.clear());

/** The person's chats, drawn again when they change. */
export function useChannelList(): readonly ChannelDisplay[] {
  return useSyncExternalStore(channelRecords.listen, () => channelRecords.list);
}
