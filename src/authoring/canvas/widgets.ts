import { kindName } from "../../pages/cells/cellKinds";
import type { MarkupCellConfig } from "../../pages/cells/MarkupCellConfig";
import type { MarkupCellKind } from "../../pages/cells/MarkupCellKind";
import { asText } from "../../ui/forms/text/asText";
import type { CellForm } from "../sections/layout/CellForm";
import { cellForms } from "../sections/layout/cellForms";

/** What can be dragged onto a page, by the parts of the palette. */
export const widgets = new Map<NonNullable<CellForm["palette"]>, [kind: string, form: CellForm][]>();
for (const [kind, form] of Object.entries(cellForms)) {
  if (form.palette) widgets.set(form.palette, [...(widgets.get(form.palette) ?? []), [kind, form]]);
}

/** How cells look on the canvas. Documents can hold kinds that this client doesn't know. */
export function tileLook(cell: MarkupCellConfig): Pick<CellForm, "icon"> & { height: number } {
  const kind = kindName(cell);
  const form: CellForm | undefined = Object.hasOwn(cellForms, kind)
    ? cellForms[kind as MarkupCellKind]
    : undefined;
  return { icon: form?.icon, height: form?.height ?? 38 };
}

/** "Sales [Chart]", or the kind alone. */
export function tileLabel(cell: MarkupCellConfig): string {
  const kind = asText(kindName(cell)) || "-blank-";
  const word = kind.charAt(0).toUpperCase() + kind.slice(1).toLowerCase();
  const title = asText(cell.title);
  return title ? `${title} [${word}]` : word;
}
