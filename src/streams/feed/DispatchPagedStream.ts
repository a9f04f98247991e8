import { LRUCache } from "lru-cache";
import { signedOut } from "../../core/server/sessionEvents";
import { Visit } from "../../core/server/Visit";
import { todayHere } from "../../core/support/dates/calendarDay";
import { EventBus } from "../../core/support/events/EventBus";
import { Listeners } from "../../core/support/events/Listeners";
import { Log } from "../../core/support/Log";
import { Platform } from "../../core/support/platform/Platform";
import { Renewal } from "../../core/support/state/Renewal";
import { debounce } from "../../core/support/timing/debounce";
import { whenReachable } from "../../core/support/timing/whenReachable";
import { Dispatch } from "../../dispatch/record/Dispatch";
import { LocalDispatchFlags } from "../../dispatch/record/LocalDispatchFlags";
import type { DispatchPage } from "../../dispatch/service/DispatchPage";
import { DispatchService } from "../../dispatch/service/DispatchService";
import type { DispatchAnswer } from "../../dispatch/service/dispatchAnswers";
import { followsToday } from "../../dispatch/service/followsToday";
import { LocalDispatches } from "../../dispatch/service/LocalDispatches";
import { readDispatch, settleTime } from "../../dispatch/service/readDispatch";
import { selectsNew } from "../../dispatch/service/selectsNew";
import { withNew } from "../../dispatch/service/withWrittenHere";
import { notices } from "../../ui/notices/notices";
import { appendPage, compareStates, newEntries, renewHead, withMissed } from "./mergePages";

export type StreamState = {
  dispatches: readonly Dispatch[];
  /** The first page is being read, for the first time or again. */
  isLoading: boolean;
  isLoadingMore: boolean;
  /** A page has arrived. */
  isReady: boolean;
  /** The last page has arrived, too. */
  isComplete: boolean;
  error?: unknown;
  /** Deleted by others while somebody reads further down: their places stay until the reader is back at the top. */
  gone: ReadonlySet<string>;
  /** How many dispatches have been put before those that somebody read further down. */
  added: number;
};

type Sight = {
  /** How far the first card begins below the list's upper edge, where it is drawn. */
  firstEdge?: number;
  /** The id of the first card in sight. */
  read?: string;
};

type Question = "first" | "next";

const logged = { id: "marker.logged", defaultMessage: "Logged" };

const pageSize = (question: Question) => {
  if (question === "first") return Platform.isWeb ? 25 : 20;
  return Platform.isWeb ? 15 : 10;
};

/** A page can have fewer entries than were asked for, and others follow all the same. */
const isLast = ({ pageInfo }: { pageInfo: { hasNextPage: boolean | null } | null }) =>
  pageInfo?.hasNextPage === false;

/** What was answered last, for whoever comes back by a way that doesn't lead to the place they left. */
const firstPages = new LRUCache<string, { page: DispatchPage; readAt: number }>({ max: 20 });
signedOut.listen(() => firstPages.clear());

/** The dispatches of one query, read page by page and kept current while it is open. */
export class DispatchPagedStream extends Listeners {
  state: StreamState = {
    dispatches: [],
    isLoading: true,
    isLoadingMore: false,
    isReady: false,
    isComplete: false,
    gone: new Set(),
    added: 0,
  };
  /** What the list shows. */
  sight: () => Sight = () => ({});
  /** With those that are deleted here: the server may keep them. */
  private held: readonly Dispatch[] = [];
  private readonly records = new WeakMap<object, Dispatch>();
  private cursor?: string;
  /** The cursor behind the first page. */
  private firstCursor?: string;
  private hasEnded = false;
  private isOpen = false;
  private isAtTop = true;
  /** New ones stand before the first card, which is partly out of sight. */
  private hasHidden = false;
  /** Something changed while somebody read further down. */
  private hasNews = false;
  private readonly editedHere = new Set<string>();
  private readonly waiting = new Set<Question>();
  private asking?: Question;
  /** What the last failure kept from being read. */
  private missed: ReadonlySet<Question> = new Set();
  private busListeners: string[] = [];
  private stopFollowing = () => {};
  private failures = 0;
  private stopWaiting = () => {};
  /** What was written here until then is on the list, or its author was told. */
  private settledAt = 0;
  /** What the first page answered last. */
  private asked: Omit<DispatchAnswer, "dispatches">;
  /** The one in which it was opened: a page can arrive while another org is open. */
  private readonly service = Visit.now().of(DispatchService.Instance);
  private readonly rest = new Renewal(() => this.readRest());
  private readonly readRestSoon = debounce(() => this.rest.start(), settleTime);
  private readonly refreshSoon = debounce(() => this.refresh(), 3000, { leading: true, maxWait: 30_000 });

  constructor(
    private readonly query: string,
    /** Also shows what was written here and isn't sent yet, whatever the query selects. */
    private readonly withUnsent = false,
    /** So many it had before the page was thrown away. */
    private readonly before = 0,
  ) {
    super();
    this.asked = { query, readAt: 0 };
  }

  open(): void {
    this.isOpen = true;
    this.settledAt = Date.now();
    this.busListeners = [
      EventBus.subscribe((event, _day, id) => this.follow(event, id), EventBus.MsgDispatch),
      EventBus.subscribe(() => this.expectNews(), EventBus.Notification),
    ];
    // Whoever reads further down gets what they write with the next refresh, or on their way back.
    this.stopFollowing = LocalDispatches.listen(() => {
      if (this.isAtTop) this.hold(this.held);
    });
    // What was sent while nobody looked has another id by now.
    if (this.state.isReady) {
      this.hold(this.held);
      this.readRestSoon();
    } else this.showKnown();
    this.refresh();
  }

  /** What is still on its way reaches nobody. */
  close(): void {
    this.isOpen = false;
    this.refreshSoon.cancel();
    this.readRestSoon.cancel();
    this.rest.stop();
    this.stopFollowing();
    this.stopWaiting();
    for (const listener of this.busListeners) EventBus.unsubscribe(listener);
  }

  readonly refresh = (): void => this.ask("first");

  readonly loadMore = (): void => {
    if (this.cursor && !this.hasEnded) this.ask("next");
  };

  /** Somebody doesn't want to wait until it goes on by itself. */
  readonly retry = (): void => {
    this.change({ error: undefined });
    this.goOn();
  };

  /** Where a failure stopped. */
  private readonly goOn = (): void => {
    this.refresh();
    if (this.missed.has("next")) this.loadMore();
  };

  /** What others did is read only at the top; the reader's own dispatches arrive anywhere. */
  setAtTop(isAtTop: boolean): void {
    const isBack = isAtTop && !this.isAtTop;
    this.isAtTop = isAtTop;
    if (isBack) this.drop(this.state.gone);
    if (isAtTop && this.hasNews) this.expectNews();
  }

  /** Whoever comes back to the first card looks for what they wrote, and may stop short of what stands above it. */
  readonly followScroll = (): void => {
    if (this.hasHidden && (this.sight().firstEdge ?? -1) >= 0) this.hold(this.held);
  };

  private follow(event: string, id?: string | null): void {
    switch (event) {
      case EventBus.DispatchLocalUpdate:
        // A dispatch whose deletion failed is back.
        this.hold(this.held);
        if (id) {
          this.editedHere.add(id);
          void this.renew(id);
        }
        this.expectNews();
        break;
      case EventBus.DispatchLocalCreate:
        this.expectNews();
        break;
      case EventBus.DispatchLatestChange:
        if (this.isAtTop) this.expectNews();
        else this.hasNews = true;
        this.readRestSoon();
        break;
      case EventBus.DispatchLocalDeleteStart:
        this.hold(this.held);
        break;
    }
  }

  private expectNews(): void {
    this.hasNews = false;
    setTimeout(() => this.isOpen && this.refreshSoon(), settleTime);
  }

  private ask(question: Question): void {
    this.waiting.add(question);
    void this.work();
  }

  /** One question at a time: an answer can change what the next one has to ask. */
  private async work(): Promise<void> {
    if (this.asking || !this.isOpen) return;
    this.asking = this.waiting.has("first") ? "first" : [...this.waiting][0];
    if (!this.asking) return;
    this.waiting.delete(this.asking);
    this.stopWaiting();
    this.change({});
    try {
      await this.read(this.asking);
      this.failures = 0;
    } catch (failure) {
      Log.error(failure);
      this.missed = new Set([this.asking, ...this.waiting]);
      this.waiting.clear();
      this.failures += 1;
      if (this.isOpen) this.stopWaiting = whenReachable(this.goOn, this.failures);
      this.change({ error: failure });
    }
    this.asking = undefined;
    this.change({});
    void this.work();
  }

  private async read(question: Question): Promise<void> {
    const after = question === "next" ? this.cursor : undefined;
    const readAt = Date.now() - settleTime;
    const size = this.state.isReady ? pageSize(question) : Math.max(pageSize(question), this.before);
    const page = await this.readPage(size, after);
    const records = appendPage([], this.recordsOf(page, readAt));
    LocalDispatches.noteListed({ dispatches: records, readAt });
    if (question === "first") {
      firstPages.set(this.name, { page, readAt });
      this.takeFirst(page, records, readAt);
      this.settledAt = Math.max(this.settledAt, readAt);
    } else this.takeNext(page, records);
    this.change({ isReady: true, error: undefined });
  }

  private get name(): string {
    return `${this.service.org} ${followsToday(this.query) ? todayHere() : ""} ${this.query}`;
  }

  private showKnown(): void {
    const known = firstPages.get(this.name);
    // That there was nothing doesn't say that there is nothing now.
    if (!known?.page.entries?.length) return;
    this.takeFirst(known.page, appendPage([], this.recordsOf(known.page, known.readAt)), known.readAt);
    this.change({ isReady: true });
  }

  /** A page can have nothing that its reader may see, and nobody can scroll further for what follows. */
  private async readPage(first: number, after?: string): Promise<DispatchPage> {
    const { data } = await this.service.run(this.query, { first, after });
    const page = data.dispatches;
    if (!page) throw new Error(`No answer to ${this.query}`);
    const { hasNextPage, endCursor } = page.pageInfo ?? {};
    const hasMore = hasNextPage && endCursor && endCursor !== after;
    return page.entries?.length || !hasMore || !this.isOpen ? page : this.readPage(first, endCursor);
  }

  private takeFirst(page: DispatchPage, first: readonly Dispatch[], readAt: number): void {
    const { startDate, endDate } = page;
    this.asked = { query: this.query, readAt, startDate, endDate };
    // Where one page holds everything, what it lacks is gone; otherwise that may stand on the next one.
    const size = pageSize("first");
    // A platform that doesn't say whether more follows has more behind a full page, or where more came before.
    const isSilentEnd = (page.entries ?? []).length < size && this.cursor === this.firstCursor;
    const isEnd = isLast(page) || (page.pageInfo?.hasNextPage == null && isSilentEnd);
    const isAll = isEnd && this.held.length <= size;
    const renewed = isAll ? first : renewHead(this.held, first);
    if (!renewed && this.held.length > 0 && !this.isAtTop) {
      // So much is new that the places have nothing in common. Nobody loses theirs for it.
      this.hasNews = true;
      return;
    }
    const isWhole = !renewed || renewed.length === first.length;
    if (isWhole) this.firstCursor = this.cursor = page.pageInfo?.endCursor ?? undefined;
    // The list may have grown at its end.
    else if (this.hasEnded) this.waiting.add("next");
    this.asked.isWhole = isAll || (!isWhole && this.hasEnded);
    this.hasEnded = false;
    this.hold(renewed ?? first);
    if (isAll || !renewed) this.change({ isComplete: isAll });
    // What is new or was moved can stand below that page.
    if (!isWhole) this.readRestSoon();
  }

  private takeNext(page: DispatchPage, next: readonly Dispatch[]): void {
    // Past the last entry there may be none.
    const endCursor = page.pageInfo?.endCursor ?? this.cursor;
    this.hasEnded = endCursor === this.cursor || (next.length === 0 && !page.pageInfo?.hasNextPage);
    this.cursor = endCursor;
    this.asked.isWhole = this.hasEnded;
    this.hold(appendPage(this.held, next));
    this.change({ isComplete: this.hasEnded });
  }

  /** Finds out what was deleted, changed or put in between of all that was loaded, however far down. */
  private async readRest(): Promise<void> {
    const { held } = this;
    const size = pageSize("first");
    if (this.isAtTop && held.length <= size) return;
    // There may be new ones before them.
    const states = await this.service.states(this.query, held.length + size);
    const page = states.data.dispatches;
    if (!page) throw new Error(`No answer to ${this.query}`);
    const now = appendPage([], page.entries ?? []);
    const { gone, changed, missed } = compareStates(held, now, isLast(page));
    if (gone.length > 0) this.drop(new Set([...this.state.gone, ...gone]));
    // Whoever reads further down keeps their place.
    const arriving = missed.filter((id) => this.isAtTop || this.editedHere.has(id));
    if (arriving.length < missed.length) this.hasNews = true;
    const wanted = [...changed, ...arriving];
    if (wanted.length === 0) return;
    const readAt = Date.now() - settleTime;
    const question = `given dispatch [${wanted}], all security from all time`;
    const { data } = await this.service.run(question, { first: wanted.length });
    const read = data.dispatches ? this.recordsOf(data.dispatches, readAt) : [];
    const renewed = this.held.map((dispatch) => read.find(({ id }) => id === dispatch.id) ?? dispatch);
    this.hold(withMissed(renewed, read, now));
  }

  /** Nobody loses their place for what is gone. */
  private drop(gone: ReadonlySet<string>): void {
    this.change({ gone: this.isAtTop ? new Set() : gone });
    this.hold(this.isAtTop ? this.held.filter(({ id }) => !gone.has(id ?? "")) : this.held);
  }

  /** Reads again a dispatch that was changed here and may stand far from the first page. */
  private async renew(id: string): Promise<void> {
    if (!this.held.some((dispatch) => dispatch.id === id)) return;
    try {
      const dispatch = await readDispatch(id, this.service.org);
      if (dispatch) this.hold(this.held.map((held) => (held.id === id ? dispatch : held)));
    } catch (failure) {
      Log.error(failure);
    }
  }

  /** A dispatch that arrives unchanged keeps its record, so that its card isn't drawn again. */
  private recordsOf({ entries }: DispatchPage, readAt: number): Dispatch[] {
    return (entries ?? []).map((entry) => {
      const record = this.records.get(entry) ?? Dispatch.fromTransport<Dispatch>(entry);
      this.records.set(entry, record);
      return Object.assign(record, { readAt });
    });
  }

  private hold(dispatches: readonly Dispatch[]): void {
    this.held = dispatches;
    const all = this.withUnsent
      ? [...this.missing(dispatches), ...dispatches]
      : withNew({ ...this.asked, dispatches });
    const kept = LocalDispatchFlags.skipDeleted(all);
    const { firstEdge, read }: Sight = this.isAtTop ? { firstEdge: 0 } : this.sight();
    const { above, between } = newEntries(this.state.dispatches, kept, read);
    // The list takes a new row for as high as its first one, and moves when it draws it just out of sight.
    const waiting = firstEdge !== undefined && firstEdge < 0 ? above : 0;
    this.hasHidden = waiting > 0;
    const added = firstEdge !== undefined && firstEdge >= 0 ? 0 : above - waiting + between;
    this.change({ dispatches: kept.slice(waiting), added: this.state.added + added });
    if (this.withUnsent && this.isOpen) this.tellOfLogged(kept);
  }

  /**
   * What waits to be sent can be changed here. After that, nothing stands here that would only go again. Where only the
   * server can tell, a post does until the next answer, but what is logged only if that was done here.
   */
  private missing(dispatches: readonly Dispatch[]): Dispatch[] {
    const answer = { ...this.asked, dispatches };
    const selects = selectsNew(answer);
    const createdSince = (time: number) => new Set(LocalDispatches.createdSince(time).map(({ id }) => id));
    const posted = createdSince(answer.readAt);
    const loggedHere = createdSince(Math.max(answer.readAt, this.settledAt));
    const belongs = (dispatch: Dispatch) => {
      if (LocalDispatches.isWaiting(dispatch)) return true;
      const isSelected = selects(dispatch);
      if (isSelected !== "unsure") return isSelected === "yes";
      return (dispatch.trackerId ? loggedHere : posted).has(dispatch.id);
    };
    return LocalDispatches.together(LocalDispatches.missingIn(answer, belongs));
  }

  /** What the list doesn't keep would go without a word, as if it were lost. */
  private tellOfLogged(shown: readonly Dispatch[]): void {
    const ids = new Set(shown.map(({ id }) => id));
    // The editor has said for when something is planned.
    const isGone = ({ id, when }: Dispatch) =>
      when <= todayHere() && !ids.has(id) && !LocalDispatchFlags.isDeleted(id);
    if (!LocalDispatches.createdSince(this.settledAt).some(isGone)) return;
    this.settledAt = Date.now();
    // A page may have said so already, and what is for several people is stored one by one.
    if (notices.state?.id !== logged.id) notices.show(logged);
  }

  private change(changes: Partial<StreamState>): void {
    this.state = {
      ...this.state,
      isLoading: this.asking === "first",
      isLoadingMore: this.asking === "next",
      ...changes,
    };
    if (this.isOpen) this.tell();
  }
}
