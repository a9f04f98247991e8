import { iconChoices } from "../../../admin/frame/iconChoices";
import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import { half } from "../fieldWidths";

/** Shows a field for entries with one of these targets only. */
export const leadsTo = (...targets: string[]) => ({ left: "target", right: targets });

/** How members recognise an entry of a menu, or a shortcut. */
export const titleAndIcon = (...further: [value: string, text: string][]): readonly FieldSpec[] => [
  { path: "title", resource: "admin.form.title", config: half },
  {
    path: "icon",
    resource: "admin.form.icon",
    kind: FieldKind.ICON,
    opts: [...further, ...iconChoices],
    config: half,
  },
];

/** Of a choice without which a target leads nowhere. */
export const needed = "Members see nothing without one.";

export const pageField: FieldSpec = {
  path: "options.id",
  resource: "admin.form.options.id",
  kind: FieldKind.LAYOUTS,
  config: { query: "page", needed },
  conditional: leadsTo("page"),
};
