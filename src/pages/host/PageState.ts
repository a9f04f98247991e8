import type { Dispatch } from "../../dispatch/record/Dispatch";
import type { DispatchSourceMeta } from "../../dispatch/service/DispatchQueryCache";

/** The latest answer of a data source. */
export type SourceResult = { ls: Dispatch[]; e: DispatchSourceMeta };

export type PageValues = {
  /** By the id of the data source; "$store" holds the dispatches that the screen gave to the page. */
  readonly data: Readonly<Record<string, SourceResult | undefined>>;
  /** What cells write for each other. */
  readonly shared: Readonly<Record<string, unknown>>;
  /** The data sources whose latest question failed, each with a way to ask again. */
  readonly failed: Readonly<Record<string, (() => void) | undefined>>;
};

/** The data and shared values of one page. Each change makes new records, so that readers can compare them. */
export class PageState {
  private values: PageValues;
  private readonly listeners = new Set<() => void>();

  constructor({ data = {}, shared = {} }: Partial<PageValues> = {}) {
    this.values = { data, shared, failed: {} };
  }

  readonly read = (): PageValues => this.values;

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  setData(id: string, result: SourceResult): void {
    const { data, failed } = this.values;
    this.change({ ...this.values, data: { ...data, [id]: result }, failed: { ...failed, [id]: undefined } });
  }

  setFailed(id: string, ask: () => void): void {
    const mark = (retry?: () => void) =>
      this.change({ ...this.values, failed: { ...this.values.failed, [id]: retry } });
    mark(() => {
      mark();
      ask();
    });
  }

  setShared(key: string, value: unknown): void {
    this.change({ ...this.values, shared: { ...this.values.shared, [key]: value } });
  }

  private change(values: PageValues): void {
    this.values = values;
    for (const listener of [...this.listeners]) listener();
  }
}
