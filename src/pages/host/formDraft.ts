import { UnfinishedWork } from "../../core/unfinished/UnfinishedWork";
import { kindName } from "../cells/cellKinds";
import type { ComputeCellSettings } from "../cells/inputs/MarkupCompute";
import type { MarkupCellConfig } from "../cells/MarkupCellConfig";
import { cellsOf, type LayoutDocument } from "../LayoutDocument";

type Values = Readonly<Record<string, unknown>>;
export type FormDraft = { read(): Values | undefined; keep(values: Values): void; drop(): void };

/** Keeps what is typed into a page until the page has saved it. Nothing for a page that saves nothing. */
export function formDraft(layout: LayoutDocument, id: string, context = ""): FormDraft | undefined {
  if (!cellsOf(layout).some(isSaving)) return undefined;
  const work = new UnfinishedWork<Values>("dispatch", `form ${id} ${context}`);
  return {
    read: () => work.read()?.content,
    keep: (values) => work.keep(values, layout.page?.title),
    drop: work.drop,
  };
}

/** Whether the cell is where a form ends. */
export function isSaving(cell: MarkupCellConfig & ComputeCellSettings): boolean {
  const { save, behaviors } = cell;
  return (
    kindName(cell) === "compute" &&
    Boolean(save || behaviors?.some(({ behavior }) => behavior === "dispatch"))
  );
}
