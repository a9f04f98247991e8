import { debounce } from "../../core/support/debounce";
import { EventBus } from "../../core/support/EventBus";
import { Log } from "../../core/support/Log";
import type { Dispatch } from "../record/Dispatch";
import type { DispatchPage } from "./DispatchPage";
import { DispatchQueryCache, type DispatchSourceMeta } from "./DispatchQueryCache";
import { DispatchService } from "./DispatchService";

export type DispatchSourceParent = {
  onData: (list: Dispatch[], meta: DispatchSourceMeta) => void;
  onFailure?: (meta: DispatchSourceMeta) => void;
  onQuerystart?: (meta: DispatchSourceMeta) => void;
};

const refreshDelay = 3000;
const changes: readonly string[] = [
  EventBus.DispatchLocalCreate,
  EventBus.DispatchLocalUpdate,
  EventBus.DispatchLatestChange,
];

/** Asks the server once for each question, and again for the latest one when dispatches changed. */
export class DispatchSource {
  private readonly cache = new DispatchQueryCache();
  /** The latest run of each question; an earlier one that is overtaken counts no more. */
  private readonly running = new Map<string, Promise<DispatchPage>>();
  private latest?: DispatchSourceMeta;
  private limit?: number;
  private isOpen = false;
  private listener?: string;
  private readonly refresh = debounce(() => this.latest && this.askServer({ ...this.latest }), refreshDelay);

  constructor(private readonly parent: DispatchSourceParent) {}

  open(): void {
    this.isOpen = true;
    this.listener = EventBus.subscribe((name) => this.follow(name), EventBus.MsgDispatch);
  }

  /** What is still on its way reaches nobody. */
  close(): void {
    this.isOpen = false;
    this.refresh.cancel();
    EventBus.unsubscribe(this.listener);
  }

  ask(request: DispatchSourceMeta, limit?: number): void {
    this.latest = request;
    this.limit = limit;
    if (this.cache.isRequested(request.query)) this.answerFromCache(request);
    else this.askServer({ ...request });
  }

  private follow(event: string): void {
    if (changes.includes(event)) {
      this.cache.forgetAllRequested();
      if (this.latest) this.refresh();
    }
    if (event === EventBus.DispatchLocalDeleteStart) {
      this.cache.applyDeleted();
      if (this.latest) this.answerFromCache(this.latest);
    }
  }

  private async answerFromCache({ query, id, date }: DispatchSourceMeta): Promise<void> {
    // The one who asked first hears of a failure; for this one the question counts as not asked.
    if (!this.cache.getFromCache(query)) await this.running.get(query)?.catch(() => {});
    const record = this.cache.getFromCache(query);
    if (!record || !this.isOpen) return;
    const meta = { ...record.e, id, date: date ?? record.e.date };
    this.parent.onQuerystart?.(meta);
    this.parent.onData(record.ls, meta);
  }

  private async askServer(request: DispatchSourceMeta): Promise<void> {
    const { query } = request;
    this.cache.addRequested(query);
    this.parent.onQuerystart?.(request);
    const answer = this.load(query);
    const isLatest = () => this.running.get(query) === answer;
    this.running.set(query, answer);
    try {
      const page = await answer;
      if (!isLatest()) return;
      const { ls } = this.cache.addToCache(query, request, page);
      if (this.isOpen) this.parent.onData(ls, request);
    } catch (failure) {
      if (!isLatest()) return;
      this.cache.forgetRequested(query);
      if (!this.isOpen) return;
      Log.error(`Error ${failure} with ${query}`);
      this.parent.onFailure?.(request);
    } finally {
      if (isLatest()) this.running.delete(query);
    }
  }

  private async load(query: string): Promise<DispatchPage> {
    const { data } = await DispatchService.Instance.run(query, { first: this.limit });
    if (!data.dispatches) throw new Error("There is no list");
    return data.dispatches;
  }
}
