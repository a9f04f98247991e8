import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import type { BuilderSection } from "../BuilderSection";
import { choice } from "../choice";

const TrackerStreamOptionsForm: readonly FieldSpec[] = [
  choice("social", "admin.form.showSocial", ["show", "hide"], "show"),
  { path: "cardBackground", title: "Background of the cards", kind: FieldKind.COLOR },
  {
    path: "header.open",
    title: "Show whose entry it is when it is opened",
    kind: FieldKind.BOOLEAN,
    default: true,
  },
];

/** How a tracker's entries look in streams. */
export default [
  {
    kind: "properties",
    path: "$options",
    resource: "admin.builder.options",
    form: TrackerStreamOptionsForm,
  },
] satisfies readonly BuilderSection[];
