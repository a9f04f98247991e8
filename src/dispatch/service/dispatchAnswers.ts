import { LRUCache } from "lru-cache";
import { nextCursor } from "../../core/server/nextCursor";
import { isAnswered } from "../../core/server/Refusal";
import { signedOut } from "../../core/server/sessionEvents";
import { todayHere } from "../../core/support/dates/calendarDay";
import { EventBus } from "../../core/support/events/EventBus";
import { Listeners } from "../../core/support/events/Listeners";
import { debounce } from "../../core/support/timing/debounce";
import { sentLag } from "../../core/support/timing/lateLists";
import { mapInSlices } from "../../core/support/timing/mapInSlices";
import { Dispatch } from "../record/Dispatch";
import { DispatchService } from "./DispatchService";
import { followsToday } from "./followsToday";
import { LocalDispatches } from "./LocalDispatches";
import { settleTime } from "./readDispatch";

export type DispatchAnswer = {
  query: string;
  dispatches: readonly Dispatch[];
  /** What was stored later may be missing: milliseconds since 1970. */
  readAt: number;
  /** The days that the server understood the question to cover. */
  startDate?: string | null;
  endDate?: string | null;
  /** Nothing else that the question selects lies behind its last entry. */
  isWhole?: boolean;
  /** Ids of people who are known to be among those whom it means. */
  people?: readonly string[];
};

const pageSize = 10_000;
/** Dispatches in the answers that are remembered for whoever comes back. */
const mostRemembered = 5000;
const changes: readonly string[] = [
  EventBus.DispatchLocalCreate,
  EventBus.DispatchLocalUpdate,
  EventBus.DispatchLatestChange,
];

/**
 * The answers to all questions on the screen. Equal questions share one, until dispatches change. Its listeners hear
 * when to read again.
 */
class DispatchAnswers extends Listeners {
  /** By org and question. Another map after each sign-out. */
  private known = new Map<string, { answer: Promise<DispatchAnswer>; readers: Set<object> }>();
  /** What each was answered last, also after the screen that asked has gone. */
  private readonly last = new LRUCache<string, DispatchAnswer>({
    maxSize: mostRemembered,
    sizeCalculation: ({ dispatches }) => dispatches.length + 1,
  });
  private readonly refresh = debounce(() => {
    // Whoever has asked since the change may have got what was true before it.
    this.known.clear();
    this.tell();
  }, sentLag);

  /** Without a `limit` all dispatches that the query selects. */
  async read(reader: object, query: string, limit?: number): Promise<DispatchAnswer> {
    const { known } = this;
    const key = nameOf(query, limit);
    const entry = known.get(key) ?? { answer: ask(query, limit), readers: new Set() };
    known.set(key, entry);
    entry.readers.add(reader);
    try {
      const answer = await entry.answer;
      if (known !== this.known) throw new Error("Signed out");
      // A later question may have been answered before.
      if (answer.readAt >= (this.last.get(key)?.readAt ?? 0)) this.last.set(key, answer);
      return answer;
    } catch (failure) {
      // The next reader asks anew.
      if (known.get(key) === entry) known.delete(key);
      throw failure;
    }
  }

  /** What the question was answered last, however long ago that was. */
  lastTo(query: string, limit?: number): DispatchAnswer | undefined {
    return this.last.get(nameOf(query, limit));
  }

  /** Asks anew for the next reader what nobody on the screen has asked. */
  leave(reader: object): void {
    for (const [key, { readers }] of this.known) {
      if (readers.delete(reader) && readers.size === 0) this.known.delete(key);
    }
  }

  follow(event: string): void {
    if (changes.includes(event)) {
      // Whoever asks from now on must not get what was true before.
      this.known.clear();
      this.refresh();
    }
    if (event === EventBus.DispatchLocalDeleteStart) this.tell();
  }

  clear(): void {
    this.refresh.cancel();
    this.known = new Map();
    this.last.clear();
  }
}

const nameOf = (query: string, limit?: number) =>
  `${DispatchService.Instance.org} ${limit ?? ""} ${followsToday(query) ? todayHere() : ""} ${query}`;

/** Questions for single dispatches that are asked at the same moment, as for those of a list of news. */
let together: { ids: string[]; answer: Promise<DispatchAnswer | undefined> } | undefined;

async function ask(query: string, limit?: number): Promise<DispatchAnswer> {
  const id = limit ? undefined : /^id:([\w-]+)$/.exec(query)?.[1];
  if (!id) {
    const answer = await load(query, limit);
    // By its id, a dispatch is found before lists have it.
    LocalDispatches.noteListed(answer);
    return answer;
  }
  together ??= { ids: [], answer: new Promise((resolve) => setTimeout(() => resolve(loadTogether()))) };
  together.ids.push(id);
  const answer = await together.answer;
  const dispatches = answer?.dispatches.filter((dispatch) => dispatch.id === id) ?? [];
  // One that is active no more is only given to whoever asks for it alone.
  return answer && dispatches.length > 0 ? { ...answer, query, dispatches } : load(query);
}

async function loadTogether(): Promise<DispatchAnswer | undefined> {
  const { ids } = together!;
  together = undefined;
  if (ids.length < 2) return undefined;
  return load(`given dispatch [${ids}]`).catch((failure) => {
    // Each asks alone where the server won't answer for all.
    if (!isAnswered(failure)) throw failure;
    return undefined;
  });
}

async function load(query: string, limit?: number): Promise<DispatchAnswer> {
  const { org } = DispatchService.Instance;
  const readAt = Date.now() - settleTime;
  const size = limit ?? pageSize;
  const read = async (after?: string) => {
    const { data } = await DispatchService.Instance.run(query, { org, first: size, after });
    if (!data.dispatches) throw new Error(`No list for ${query}`);
    const { entries, startDate, endDate } = data.dispatches;
    return {
      startDate,
      endDate,
      next: nextCursor(data.dispatches, size, after),
      dispatches: await mapInSlices(entries ?? [], (entry) =>
        Object.assign(Dispatch.fromTransport<Dispatch>(entry), { readAt }),
      ),
    };
  };
  const first = await read();
  const { startDate, endDate } = first;
  let { dispatches, next } = first;
  const most = limit ?? Number.POSITIVE_INFINITY;
  // A page can have fewer than were asked for.
  while (dispatches.length < most && next) {
    const page = await read(next);
    dispatches = dispatches.concat(page.dispatches);
    next = page.next;
  }
  const isWhole = !next && dispatches.length < most;
  return { query, dispatches: dispatches.slice(0, most), readAt, startDate, endDate, isWhole };
}

export const dispatchAnswers = new DispatchAnswers();
EventBus.subscribe((event) => dispatchAnswers.follow(event), EventBus.MsgDispatch);
signedOut.listen(() => dispatchAnswers.clear());
