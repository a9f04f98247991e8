import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import { contentFields } from "./contentFields";
import { entryFields } from "./entryFields";
import { figureFields } from "./figureFields";
import { tiles } from "./tiles";

/** One cell of a page: what all cells have, then the settings of its own kind. `pages/cells` reads them. */
export const LayoutRowForm: readonly FieldSpec[] = [
  {
    path: "title",
    resource: "admin.form.title",
    conditional: { left: "tile", right: ["compute"], op: "not" },
  },
  { path: "tile", resource: "admin.form.tile", kind: FieldKind.DROPDOWN, opts: tiles },
  { path: "condition", resource: "admin.form.condition" },
  ...contentFields,
  ...figureFields,
  ...entryFields,
];
