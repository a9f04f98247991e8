import { type CalendarDay, isUnderWay, todayHere } from "../../core/support/dates/calendarDay";
import { pathKeys } from "../../core/support/documents/paths";
import { newUuid } from "../../core/support/records/ids";
import { Store } from "../../core/support/state/Store";
import type { EntryAddress } from "../../dispatch/address/entryAddress";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { FormAnswer } from "../behaviors/FormAnswer";
import type { BegunForm, FormDraft } from "./formDraft";

/** The latest answer of a data source, and the days that it covers. */
export type SourceResult = {
  ls: readonly Dispatch[];
  e: { startDate?: string | null; endDate?: string | null };
  /** What was stored later may be missing: milliseconds since 1970. */
  readAt?: number;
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
  /** The day for which something is entered that isn't saved yet. */
  readonly begunFor?: CalendarDay;
  /** The shared values that somebody has entered since their form was saved. */
  readonly entered: ReadonlySet<string>;
  /** Another one for each beginning of the form: what a field remembers by itself is of one. */
  readonly formId: string;
};

type Start = Partial<Pick<PageValues, "data" | "missing" | "shared">> & {
  /** Shared values that the screen gives. */
  given?: PageValues["shared"];
  draft?: FormDraft;
};

function enteredIn(left: PageValues["shared"] = {}, draft?: FormDraft): ReadonlySet<string> {
  const choices = draft?.choicesIn(left) ?? {};
  return new Set(Object.keys(left).filter((name) => !(name in choices)));
}

/** The data and shared values of one page. Each change makes new records, so that readers can compare them. */
export class PageState extends Store<PageValues> {
  readonly draft?: FormDraft;
  private given: PageValues["shared"];
  private begun?: FormAnswer;
  /** Where the page says that its entries go, by tracker. Empty as long as it says nothing. */
  addresses: ReadonlyMap<string | undefined, EntryAddress> = new Map();
  /** It saved or did something as soon as it appeared, and would do so again each time that it is drawn anew. */
  actsAtOnce = false;

  constructor({ data = {}, missing = {}, shared = {}, given = {}, draft }: Start = {}) {
    const entered = enteredIn(draft?.left, draft);
    const begunFor = draft?.answer?.day;
    super({
      data,
      shared: { ...given, ...shared, ...draft?.left },
      missing,
      begunFor,
      entered,
      formId: newUuid(),
    });
    this.draft = draft;
    this.given = given;
    this.begun = draft?.answer;
  }

  /** What the screen gives, as an entry's form does. */
  givenValue = (name: string): unknown => this.given[name];

  /** What the form on this page is filled in for. */
  private get answer(): FormAnswer {
    return this.begun ?? new FormAnswer(todayHere());
  }

  /** Somebody is filling in the form or has just saved it, or goes through a wizard that only tells. */
  get isUnderWay(): boolean {
    const { begunFor, entered, shared } = this.state;
    if (this.actsAtOnce || (begunFor && entered.size > 0)) return true;
    return this.begun ? isUnderWay(this.begun) : "timePage0" in shared;
  }

  /** What the end of a form saves now. */
  toSave(): FormAnswer {
    this.begun = this.answer.toSave();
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

  /** `isEntered`: by somebody who fills in the page, and not by a cell itself. */
  readonly write = (name: string, value: unknown, isEntered = false): void => {
    // Fields in which people add something name it by its path.
    const key = name.startsWith("[") ? (pathKeys(name)[0] ?? name) : name;
    if (isEntered) this.enter(key, value);
    else this.setShared(key, value);
  };

  setShared(key: string, value: unknown): void {
    const { entered, shared } = this.state;
    const others = new Set([...entered].filter((name) => name !== key));
    this.merge({ entered: others, shared: { ...shared, [key]: value } });
  }

  /** Takes over what the screen gives anew, except where something has been entered since it gave the values before. */
  follow(given: PageValues["shared"]): void {
    const { shared } = this.state;
    const before = this.given;
    const isNews = ([key, value]: [string, unknown]) => value !== before[key] && shared[key] === before[key];
    const news = Object.entries(given).filter(isNews);
    this.given = given;
    if (news.length > 0) this.merge({ shared: { ...shared, ...Object.fromEntries(news) } });
  }

  private enter(key: string, value: unknown): void {
    const { entered, shared } = this.state;
    this.begin({ entered: new Set([...entered, key]), shared: { ...shared, [key]: value } });
  }

  /** Somebody fills in the form, be it only by what they chose. */
  begin(change: Partial<PageValues> = {}): void {
    this.begun = this.answer.next();
    this.merge({ ...change, begunFor: this.begun.day });
    // A choice alone only says how the page is looked at: its chooser remembers it where the org wants that.
    if (this.state.entered.size > 0) this.keepDraft();
  }

  /**
   * Another window has entered more: the fields stay, with the cursor. Answers false where what stands here is saved
   * already, and the form has to begin anew.
   */
  goOn({ answer, left }: BegunForm): boolean {
    const { begunFor, entered, shared } = this.state;
    if (!begunFor && entered.size > 0) return false;
    const others = Object.entries(shared).filter(([name]) => !entered.has(name));
    this.begun = answer;
    this.merge({
      shared: { ...Object.fromEntries(others), ...left },
      entered: enteredIn(left, this.draft),
      begunFor: answer.day,
    });
    return true;
  }

  private keepDraft(): void {
    const { entered, shared } = this.state;
    const values = Object.fromEntries([...entered].map((name) => [name, shared[name]]));
    this.draft?.keep({ ...this.draft.choicesIn(shared), ...values }, this.answer);
  }

  /**
   * All that was entered is saved. Where nobody can go back in the form, it begins anew: its fields are as they were,
   * and what stands beside them stays, also what is entered in another form of the page.
   */
  finish({ isFinal, others = [] }: { isFinal: boolean; others?: readonly string[] }): void {
    this.answer.save({ isFinal });
    this.draft?.finish();
    if (!isFinal) {
      this.merge({ begunFor: undefined });
      return;
    }
    const { given, state } = this;
    const left = new Set(others.filter((name) => state.entered.has(name)));
    const isSaved = (name: string) => state.entered.has(name) && !left.has(name);
    const staying = Object.entries(state.shared).filter(([name]) => !isSaved(name));
    const starts = Object.entries(given).filter(([name]) => isSaved(name));
    this.merge({
      shared: Object.fromEntries([...staying, ...starts]),
      begunFor: undefined,
      entered: left,
      formId: newUuid(),
    });
    if (left.size === 0) return;
    this.begun = new FormAnswer(this.answer.day);
    this.begin();
  }
}
