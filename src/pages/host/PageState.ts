import { Store } from "../../core/support/Store";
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
export class PageState extends Store<PageValues> {
  constructor({ data = {}, shared = {} }: Partial<PageValues> = {}) {
    super({ data, shared, failed: {} });
  }

  setData(id: string, result: SourceResult): void {
    const { data, failed } = this.state;
    this.merge({ data: { ...data, [id]: result }, failed: { ...failed, [id]: undefined } });
  }

  setFailed(id: string, ask: () => void): void {
    const mark = (retry?: () => void) => this.merge({ failed: { ...this.state.failed, [id]: retry } });
    mark(() => {
      mark();
      ask();
    });
  }

  setShared(key: string, value: unknown): void {
    this.merge({ shared: { ...this.state.shared, [key]: value } });
  }
}
