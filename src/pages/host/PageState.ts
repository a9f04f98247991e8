import type { Dispatch } from "../../dispatch/record/Dispatch";
import type { DispatchSourceMeta } from "../../dispatch/service/DispatchQueryCache";

/** The latest answer of a data source. */
export type SourceResult = { ls: Dispatch[]; e: DispatchSourceMeta };

export type PageValues = {
  /** By the id of the data source; "$store" holds the dispatches that the screen gave to the page. */
  readonly data: Readonly<Record<string, SourceResult | undefined>>;
  /** What cells write for each other. */
  readonly shared: Readonly<Record<string, unknown>>;
};

/** The data and shared values of one page. Each change makes new records, so that readers can compare them. */
export class PageState {
  private readonly listeners = new Set<() => void>();

  constructor(private values: PageValues = { data: {}, shared: {} }) {}

  readonly read = (): PageValues => this.values;

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  setData(id: string, result: SourceResult): void {
    this.change({ ...this.values, data: { ...this.values.data, [id]: result } });
  }

  setShared(key: string, value: unknown): void {
    this.change({ ...this.values, shared: { ...this.values.shared, [key]: value } });
  }

  private change(values: PageValues): void {
    this.values = values;
    for (const listener of [...this.listeners]) listener();
  }
}
