import { type CalendarDay, todayHere } from "../../core/support/dates/calendarDay";
import { Store } from "../../core/support/state/Store";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { FormAnswer } from "../behaviors/FormAnswer";
import type { FormDraft } from "./formDraft";

/** The latest answer of a data source, and the days that it covers. */
export type SourceResult = {
  ls: readonly Dispatch[];
  e: { startDate?: string | null; endDate?: string | null };
};

/** A question whose answer isn't known. When it failed, there is a way to ask again. */
type MissingResult = { retry?: () => void };

export type PageValues = {
  /** By the id of the data source; "$store" holds the dispatches that the screen gave to the page. */
  readonly data: Readonly<Record<string, SourceResult | undefined>>;
  /** The data sources whose question isn't answered. Until it has failed, `data` still holds the answer before it. */
  readonly missing: Readonly<Record<string, MissingResult | undefined>>;
  /** What cells write for each other. */
  readonly shared: Readonly<Record<string, unknown>>;
};

/** The data and shared values of one page. Each change makes new records, so that readers can compare them. */
export class PageState extends Store<PageValues> {
  private begun?: FormAnswer;

  constructor(
    { data = {}, missing = {}, shared = {} }: Partial<PageValues> = {},
    readonly draft?: FormDraft,
    /** Of a page that is about one day. Any other one goes with the calendar. */
    private readonly day?: CalendarDay,
  ) {
    super({ data, shared: { ...shared, ...draft?.read() }, missing });
    this.begun = draft?.answer;
  }

  /** What the form on this page is filled in for. */
  get answer(): FormAnswer {
    this.begun ??= new FormAnswer(this.day ?? todayHere());
    return this.begun;
  }

  setData(id: string, result: SourceResult): void {
    const { data, missing } = this.state;
    this.merge({ data: { ...data, [id]: result }, missing: { ...missing, [id]: undefined } });
  }

  setMissing(id: string, result: MissingResult): void {
    const { data, missing } = this.state;
    this.merge({
      data: result.retry ? { ...data, [id]: undefined } : data,
      missing: { ...missing, [id]: result },
    });
  }

  setShared(key: string, value: unknown): void {
    this.merge({ shared: { ...this.state.shared, [key]: value } });
  }

  /** Takes over what the screen gives anew, except where something has been entered since it gave the values before. */
  follow(before: PageValues["shared"], now: PageValues["shared"]): void {
    const { shared } = this.state;
    const isNews = ([key, value]: [string, unknown]) => value !== before[key] && shared[key] === before[key];
    const news = Object.entries(now).filter(isNews);
    if (news.length > 0) this.merge({ shared: { ...shared, ...Object.fromEntries(news) } });
  }

  /** Somebody has entered something. */
  keepDraft(): void {
    this.begun = this.answer.next(this.day);
    this.draft?.keep(this.state.shared, this.begun);
  }

  /** All that was entered is saved. Where nobody can go back in it, the next entry is another answer. */
  finish({ isFinal = false } = {}): void {
    if (isFinal) this.answer.finish();
    this.draft?.drop();
  }
}
