import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import { condition } from "../condition";
import { cellForms } from "./cellForms";

/** One cell of a page: its kind with the settings of that kind, and what all cells have. */
export const LayoutRowForm: readonly FieldSpec[] = [
  {
    path: "title",
    resource: "admin.form.title",
    conditional: { left: "tile", right: ["compute"], op: "not" },
  },
  {
    path: ".",
    resource: "admin.form.tile",
    kind: FieldKind.KIND,
    opts: { path: "tile", olderPath: "display.kind", kinds: cellForms },
    config: { needed: "Without one, members see nothing." },
  },
  condition,
];
