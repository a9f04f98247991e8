import type { CalendarDay, DayWork } from "../../core/support/dates/calendarDay";
import { sameInput } from "../../core/support/documents/recordChanges";
import { UnfinishedWork } from "../../core/unfinished/UnfinishedWork";
import { FormAnswer, type SavedAnswers } from "../behaviors/FormAnswer";
import { kindName } from "../cells/cellKinds";
import type { ComputeCellSettings } from "../cells/inputs/MarkupCompute";
import type { MarkupCellConfig } from "../cells/MarkupCellConfig";
import { cellsOf, type LayoutDocument } from "../LayoutDocument";
import { choicesOf, stillAsked } from "./formFields";

type Values = Readonly<Record<string, unknown>>;
/** What was begun and left. */
export type BegunForm = {
  /** With what it has saved. */
  answer: FormAnswer;
  /** What had been entered and chosen by then. */
  left: Values;
};
export type FormDraft = Partial<BegunForm> & {
  writtenAt?: number;
  /** Those of the form's choosers. They go with it, and stay on the page when it is saved. */
  choicesIn(values: Values): Values;
  keep(values: Values, answer: FormAnswer): void;
  /** All that was kept here is saved. */
  finish(): void;
  drop(): void;
  /** Hears what another window makes of the form: nothing once it has ended it. Answers with the way to stop. */
  listen(onChange: (begun?: BegunForm) => void): () => void;
};

type LeftAnswer = { values: Values; done?: SavedAnswers } & DayWork;

/**
 * Keeps what is typed into a page until the page has saved it. Nothing for a page that saves nothing. Each day that
 * somebody can go back to has a draft of its own.
 */
export function formDraft(
  layout: LayoutDocument,
  id: string,
  context = "",
  day?: CalendarDay,
): FormDraft | undefined {
  if (savedTrackers(layout).length === 0) return undefined;
  const name = ["answer", id, context, day ?? ""].join(" ");
  const work = new UnfinishedWork<LeftAnswer>("dispatch", name);
  const begunForm = ({ day: begunOn, done, usedAt, values }: LeftAnswer): BegunForm => ({
    answer: new FormAnswer(begunOn, done, usedAt).next(),
    left: stillAsked(layout, values),
  });
  const found = work.read();
  let own = found?.content;
  const isOwn = () => {
    const now = work.read()?.content;
    return now === own || sameInput(now?.values, own?.values);
  };
  const drop = () => {
    own = undefined;
    work.drop();
  };
  return {
    ...(own && begunForm(own)),
    writtenAt: found?.writtenAt,
    choicesIn: (values) => choicesOf(layout, values),
    keep(values, { day, usedAt, done }) {
      own = { values, day, usedAt, done };
      work.keep(own, layout.page?.title);
    },
    finish() {
      // Another window may have begun something in its place.
      if (isOwn()) drop();
    },
    drop,
    listen: (onChange) =>
      work.listen(() => {
        if (isOwn()) return;
        own = work.read()?.content;
        onChange(own && begunForm(own));
      }),
  };
}

/** What a cell saves where a form ends. */
function savesOf(cell: MarkupCellConfig & ComputeCellSettings): { tracker?: string }[] {
  if (kindName(cell) !== "compute") return [];
  const { save, behaviors = [] } = cell;
  const entries = behaviors.filter(({ behavior }) => behavior === "dispatch");
  return [...(save ? [save] : []), ...entries.map(({ params = {} }) => params)];
}

/** Whether the cell is where a form ends. */
export const isSaving = (cell: MarkupCellConfig): boolean => savesOf(cell).length > 0;

/** Of which trackers a form makes entries. Undefined stands for a post without one. */
export const savedTrackers = (layout: LayoutDocument): (string | undefined)[] =>
  cellsOf(layout).flatMap((cell) => savesOf(cell).map(({ tracker }) => tracker));
