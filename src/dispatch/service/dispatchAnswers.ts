import { signedOut } from "../../core/server/sessionEvents";
import { debounce } from "../../core/support/debounce";
import { EventBus } from "../../core/support/EventBus";
import { mapInSlices } from "../../core/support/mapInSlices";
import { Dispatch } from "../record/Dispatch";
import { LocalDispatchFlags } from "../record/LocalDispatchFlags";
import type { DispatchPage } from "./DispatchPage";
import { DispatchService } from "./DispatchService";

export type DispatchAnswer = {
  dispatches: readonly Dispatch[];
  /** The days that the server understood the question to cover. */
  startDate?: string | null;
  endDate?: string | null;
};

type KnownAnswer = { answer: Promise<DispatchAnswer>; readers: Set<object> };

const pageSize = 10_000;
const refreshDelay = 3000;
const changes: readonly string[] = [
  EventBus.DispatchLocalCreate,
  EventBus.DispatchLocalUpdate,
  EventBus.DispatchLatestChange,
];

/** By org and question. */
let known = new Map<string, KnownAnswer>();
const listeners = new Set<() => void>();

/** The answers to all questions on the screen. Equal questions share one, until dispatches change. */
export const dispatchAnswers = {
  /** Without a `limit` all dispatches that the query selects. */
  async read(reader: object, query: string, limit?: number): Promise<DispatchAnswer> {
    const key = `${DispatchService.Instance.org} ${limit ?? ""} ${query}`;
    const entry = known.get(key) ?? { answer: load(query, limit), readers: new Set() };
    known.set(key, entry);
    entry.readers.add(reader);
    try {
      return withoutDeleted(await entry.answer);
    } catch (failure) {
      // The next reader asks anew.
      if (known.get(key) === entry) known.delete(key);
      throw failure;
    }
  },

  /** Forgets what nobody on the screen has asked. */
  leave(reader: object): void {
    for (const [key, { readers }] of known)
      if (readers.delete(reader) && readers.size === 0) known.delete(key);
  },

  /** Tells when to read again. */
  listen(listener: () => void): () => void {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
};

async function load(query: string, limit?: number): Promise<DispatchAnswer> {
  const asked = known;
  const { org } = DispatchService.Instance;
  const pages: DispatchPage[] = [];
  const dispatches: Dispatch[] = [];
  let after: string | undefined;
  let hasMore = true;
  while (hasMore) {
    const { data } = await DispatchService.Instance.run(query, { org, first: limit ?? pageSize, after });
    if (!data.dispatches) throw new Error(`No list for ${query}`);
    const { entries, pageInfo } = data.dispatches;
    dispatches.push(...(await mapInSlices(entries ?? [], (entry) => Dispatch.fromTransport(entry))));
    pages.push(data.dispatches);
    hasMore = !limit && Boolean(pageInfo?.hasNextPage);
    after = pageInfo?.endCursor ?? undefined;
  }
  if (asked !== known) throw new Error("Signed out");
  const { startDate, endDate } = pages[0]!;
  return { dispatches, startDate, endDate };
}

function withoutDeleted(answer: DispatchAnswer): DispatchAnswer {
  const dispatches = LocalDispatchFlags.skipDeleted(answer.dispatches);
  return dispatches.length === answer.dispatches.length ? answer : { ...answer, dispatches };
}

const tell = () => {
  for (const listener of [...listeners]) listener();
};
const refresh = debounce(tell, refreshDelay);

EventBus.subscribe((event) => {
  if (changes.includes(event)) {
    // Whoever asks from now on must not get what was true before.
    for (const key of known.keys()) known.delete(key);
    refresh();
  }
  if (event === EventBus.DispatchLocalDeleteStart) tell();
}, EventBus.MsgDispatch);

signedOut.listen(() => {
  refresh.cancel();
  known = new Map();
});
