import { Dispatch } from "../record/Dispatch";
import { LocalDispatchFlags } from "../record/LocalDispatchFlags";
import type { DispatchPage } from "./DispatchPage";

/** What a parent asked for, and with the answer what the server says about the page. */
export type DispatchSourceMeta = {
  query: string;
  id?: unknown;
  /** The day that stands for "$date", "YYYY-MM-DD". */
  date?: string;
} & Partial<Pick<DispatchPage, "startDate" | "endDate" | "latestDate" | "elapsedTime">>;

export type CachedDispatches = { query: string; ls: Dispatch[]; e: DispatchSourceMeta };

/** The answers that one loader has had, by their whole query text. */
export class DispatchQueryCache {
  private readonly cache = new Map<string, CachedDispatches>();
  private readonly requested = new Set<string>();

  /** Adds what the server says about the page to `meta` itself, too. */
  addToCache(query: string, meta: DispatchSourceMeta, page: DispatchPage): CachedDispatches {
    const { startDate, endDate, latestDate, elapsedTime, entries } = page;
    Object.assign(meta, { startDate, endDate, latestDate, elapsedTime });
    const ls = Dispatch.Apply(LocalDispatchFlags.skipDeleted(entries ?? [])) as Dispatch[];
    const record = { query, ls, e: { ...meta } };
    this.cache.set(query, record);
    return record;
  }

  getFromCache(query: string): CachedDispatches | undefined {
    return this.cache.get(query);
  }

  isRequested(query: string): boolean {
    return this.requested.has(query);
  }

  addRequested(query: string): void {
    this.requested.add(query);
  }

  /** Its question failed, so the next one who asks has to ask the server again. */
  forgetRequested(query: string): void {
    this.requested.delete(query);
  }

  /** Dispatches changed, and any answer may be an old one now. */
  forgetAllRequested(): void {
    this.requested.clear();
  }

  applyDeleted(): void {
    for (const [query, record] of this.cache) {
      this.cache.set(query, { ...record, ls: LocalDispatchFlags.skipDeleted(record.ls) });
    }
  }
}
