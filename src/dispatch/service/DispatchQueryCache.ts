/*
 * Lets several askers of the same query share one request and its answer. `find` gives out one
 * `DispatchQuestion` per org, limit and query; an asker joins it with `ask`, hears `start`, and
 * later `receive` or `fail`, until it calls `leave`. When dispatches are created or changed, the
 * questions expire at once and are asked anew after a debounced pause, for those askers that are
 * looking. A local deletion is taken out of the answers without a request, and sign-out empties
 * the whole map.
 */
import { signedOut } from "../../core/server/sessionEvents";
import { debounce } from "../../core/support/debounce";
import { EventBus } from "../../core/support/EventBus";
import { Log } from "../../core/support/Log";
import { mapInSlices } from "../../core/support/mapInSlices";
import { Dispatch } from "../record/Dispatch";
import { LocalDispatchFlags } from "../record/LocalDispatchFlags";
import type { DispatchPage } from "./DispatchPage";
import { DispatchService } from "./DispatchService";

type PageFacts = Pick<DispatchPage, "startDate" | "endDate" | "latestDate" | "elapsedTime">;

/** What a parent asked for, and with the answer what the server says about the page. */
export type DispatchSourceMeta = {
  query: string;
  id?: unknown;
  /** The day that stands for "$date", "YYYY-MM-DD". */
  date?: string;
} & Partial<PageFacts>;

export type DispatchAnswer = { ls: readonly Dispatch[]; facts: PageFacts };

type Asker = {
  /** Others keep the answer for their return, and ask anew then. */
  isLookingAt(question: DispatchQuestion): boolean;
  start(question: DispatchQuestion): void;
  receive(question: DispatchQuestion, answer: DispatchAnswer): void;
  fail(question: DispatchQuestion): void;
};

const refreshDelay = 3000;
const changes: readonly string[] = [
  EventBus.DispatchLocalCreate,
  EventBus.DispatchLocalUpdate,
  EventBus.DispatchLatestChange,
];

/** One question to the server, for all who ask it: they share its answer and its refresh. */
export class DispatchQuestion {
  private readonly askers = new Set<Asker>();
  /**
   * Those who have heard `start` and not yet the outcome of the run; it is emptied before they are
   * told.
   */
  private readonly waiting = new Set<Asker>();
  private answer?: DispatchAnswer;
  /** Asked since dispatches changed last. */
  private isCurrent = false;
  private latestRun?: Promise<DispatchPage>;

  constructor(
    private readonly org: string,
    private readonly query: string,
    private readonly limit?: number,
  ) {}

  get isAsked(): boolean {
    return this.askers.size > 0;
  }

  ask(asker: Asker): void {
    this.askers.add(asker);
    asker.start(this);
    // During a run `isCurrent` is already true, so a second asker just waits for the same answer
    // instead of sending another request.
    if (this.isCurrent && this.answer && !this.latestRun) {
      asker.receive(this, this.answer);
    } else {
      this.waiting.add(asker);
      if (!this.isCurrent) void this.run();
    }
  }

  leave(asker: Asker): void {
    this.askers.delete(asker);
    this.waiting.delete(asker);
  }

  /** What is still on its way reaches nobody. */
  close(): void {
    // The run compares itself with this field when its answer comes, finds no match and returns.
    this.latestRun = undefined;
  }

  /** Dispatches changed, and the answer may be an old one now. */
  expire(): void {
    this.isCurrent = false;
  }

  refresh(): void {
    if (this.isCurrent) return;
    for (const asker of this.lookers) {
      this.waiting.add(asker);
      asker.start(this);
    }
    if (this.waiting.size > 0) void this.run();
  }

  applyDeleted(): void {
    if (!this.answer) return;
    this.answer = { ...this.answer, ls: LocalDispatchFlags.skipDeleted(this.answer.ls) };
    for (const asker of this.lookers) asker.receive(this, this.answer);
  }

  private get lookers(): Asker[] {
    return [...this.askers].filter((asker) => asker.isLookingAt(this));
  }

  /** An earlier run that is overtaken counts no more. */
  private async run(): Promise<void> {
    // Set before the request, so that an `expire` during it isn't overwritten when the answer
    // arrives.
    this.isCurrent = true;
    const run = this.load();
    this.latestRun = run;
    const finish = (tell: (asker: Asker) => void) => {
      this.latestRun = undefined;
      // Copied and emptied before the telling: an asker that asks again from within `fail` joins
      // the next run and isn't wiped out.
      const askers = [...this.waiting];
      this.waiting.clear();
      askers.forEach(tell);
    };
    try {
      const { startDate, endDate, latestDate, elapsedTime, entries } = await run;
      const read = await mapInSlices(entries ?? [], (entry) => Dispatch.fromTransport(entry));
      // Both waits are over here, so a newer run or a `close` in the meantime is noticed, and
      // those waiting are left to the newer run.
      if (this.latestRun !== run) return;
      // Filtered after the wait, so what was deleted while the request was out is missing too.
      const ls = LocalDispatchFlags.skipDeleted(read);
      const answer = { ls, facts: { startDate, endDate, latestDate, elapsedTime } };
      this.answer = answer;
      finish((asker) => asker.receive(this, answer));
    } catch (failure) {
      if (this.latestRun !== run) return;
      // The next `ask` or `refresh` tries again.
      this.isCurrent = false;
      Log.error(`Error ${failure} with ${this.query}`);
      finish((asker) => asker.fail(this));
    }
  }

  private async load(): Promise<DispatchPage> {
    const { org, query, limit } = this;
    const { data } = await DispatchService.Instance.run(query, { org, first: limit });
    if (!data.dispatches) throw new Error("There is no list");
    return data.dispatches;
  }
}

const questions = new Map<string, DispatchQuestion>();
const refresh = debounce(() => {
  for (const question of questions.values()) question.refresh();
}, refreshDelay);

/** The questions of all loaders on screen, with their answers. */
export const DispatchQueryCache = {
  find(query: string, limit?: number): DispatchQuestion {
    const { org } = DispatchService.Instance;
    // Org "o1", no limit and query "q" make "o1  q"; with a limit of 5 it is "o1 5 q".
    const key = `${org} ${limit ?? ""} ${query}`;
    const question = questions.get(key) ?? new DispatchQuestion(org, query, limit);
    questions.set(key, question);
    return question;
  },

  /** Forgets what nobody asks any more. */
  tidy(): void {
    for (const [key, question] of questions) if (!question.isAsked) questions.delete(key);
  },

  clear(): void {
    refresh.cancel();
    for (const question of questions.values()) question.close();
    questions.clear();
  },
};

EventBus.subscribe((event) => {
  if (changes.includes(event)) {
    // Expiring isn't delayed, so whoever asks during the pause gets a new run, and the refresh
    // then passes that question over.
    for (const question of questions.values()) question.expire();
    refresh();
  }
  if (event === EventBus.DispatchLocalDeleteStart) {
    for (const question of questions.values()) question.applyDeleted();
  }
}, EventBus.MsgDispatch);
signedOut.listen(DispatchQueryCache.clear);
