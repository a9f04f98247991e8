import type { CalendarDay, DayWork } from "../../core/support/dates/calendarDay";
import { sameInput } from "../../core/support/documents/recordChanges";
import { UnfinishedWork } from "../../core/unfinished/UnfinishedWork";
import { FormAnswer, type SavedAnswers } from "../behaviors/FormAnswer";
import { kindName } from "../cells/cellKinds";
import type { ComputeCellSettings } from "../cells/inputs/MarkupCompute";
import type { MarkupCellConfig } from "../cells/MarkupCellConfig";
import { cellsOf, type LayoutDocument } from "../LayoutDocument";
import { stillAsked } from "./formFields";

type Values = Readonly<Record<string, unknown>>;
export type FormDraft = {
  /** What was begun and left, with what it has saved. */
  answer?: FormAnswer;
  /** What had been entered by then. */
  left?: Values;
  writtenAt?: number;
  keep(values: Values, answer: FormAnswer): void;
  /** All that was kept here is saved. */
  finish(): void;
  drop(): void;
  /** Hears when another window goes on with the form, or ends it. Answers with the way to stop. */
  listen(onChange: () => void): () => void;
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
  const left = work.read();
  const { day: begunOn = "", done, usedAt, values } = left?.content ?? {};
  let own = left?.content;
  const isOwn = () => {
    const now = work.read()?.content;
    return now === own || sameInput(now?.values, own?.values);
  };
  const drop = () => {
    own = undefined;
    work.drop();
  };
  return {
    answer: left && new FormAnswer(begunOn, done, usedAt).next(day),
    left: values && stillAsked(layout, values),
    writtenAt: left?.writtenAt,
    keep(values, { day, usedAt, done }) {
      own = { values, day, usedAt, done };
      work.keep(own, layout.page?.title);
    },
    finish() {
      // Another window may have begun something in its place.
      if (isOwn()) drop();
    },
    drop,
    listen: (onChange) => work.listen(() => !isOwn() && onChange()),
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
