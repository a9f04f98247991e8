import { AppContext } from "../../core/server/AppContext";
import { signedOut } from "../../core/server/sessionEvents";
import { machineFormat } from "../../core/support/dates/dates";
import { UnfinishedWork } from "../../core/unfinished/UnfinishedWork";
import { FormEntries } from "../behaviors/FormEntries";
import { kindName } from "../cells/cellKinds";
import type { ComputeCellSettings } from "../cells/inputs/MarkupCompute";
import type { MarkupCellConfig } from "../cells/MarkupCellConfig";
import { cellsOf, type LayoutDocument } from "../LayoutDocument";

type Values = Readonly<Record<string, unknown>>;
export type FormDraft = {
  /** What the form has saved, also when it was opened before and left with something unfinished. */
  entries: FormEntries;
  /** When it was left unfinished. */
  writtenAt?: number;
  read(): Values | undefined;
  keep(values: Values): void;
  drop(): void;
};

/** Of forms that were changed after they had saved: opened again, they change the same entries. */
const leftEntries = new Map<string, FormEntries>();
signedOut.listen(() => leftEntries.clear());

/** Keeps what is typed into a page until the page has saved it. Nothing for a page that saves nothing. */
export function formDraft(layout: LayoutDocument, id: string, context = ""): FormDraft | undefined {
  if (!cellsOf(layout).some(isSaving)) return undefined;
  const name = `form ${id} ${context}`;
  // Tomorrow's answers are an entry of their own.
  const place = `${AppContext.orgId} ${name} ${machineFormat(new Date())}`;
  const work = new UnfinishedWork<Values>("dispatch", name);
  const entries = (work.read() && leftEntries.get(place)) || new FormEntries();
  return {
    entries,
    writtenAt: work.read()?.writtenAt,
    read: () => work.read()?.content,
    keep: (values) => {
      leftEntries.set(place, entries);
      work.keep(values, layout.page?.title);
    },
    drop: () => {
      leftEntries.delete(place);
      work.drop();
    },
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

/** Of which trackers a form makes entries. */
export const savedTrackers = (layout: LayoutDocument): string[] =>
  cellsOf(layout).flatMap((cell) => savesOf(cell).flatMap(({ tracker }) => tracker ?? []));
