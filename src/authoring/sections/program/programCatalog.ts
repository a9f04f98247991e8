import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import type { BuilderSection, BuilderSummary } from "../BuilderSection";
import { condition } from "../condition";

const CatalogSummary: BuilderSummary = {
  show: "table",
  title: "admin.form.rules",
  rows: "rules",
  data: [
    { path: "name", title: "Name" },
    { path: "rule", title: "Rule" },
  ],
};

const CatalogRuleForm: readonly FieldSpec[] = [
  { path: "name", resource: "admin.form.name" },
  { ...condition, path: "rule", resource: "admin.form.formRule", kind: FieldKind.CODE },
  { path: "show", resource: "admin.form.show", kind: FieldKind.BOOLEAN, default: false },
  { path: "dates", resource: "admin.form.showDate", kind: FieldKind.BOOLEAN, default: false },
  { path: "join", resource: "admin.form.join", kind: FieldKind.BOOLEAN, default: false },
  { path: "text", resource: "admin.form.text", kind: FieldKind.BLOCK },
  { path: "noUpcoming", resource: "admin.form.noUpcoming", kind: FieldKind.BLOCK },
];

/** Who finds a kind of program in the catalogue. The first rule that holds decides. */
export default [
  { kind: "home", path: ".", resource: "admin.program.catalogConfig", summary: [CatalogSummary] },
  {
    kind: "array",
    path: "rules",
    resource: "admin.tab.rules",
    description:
      "Members find the program if the first rule that holds shows it, and a group of theirs has it under “Security”",
    display: ["name"],
    form: CatalogRuleForm,
  },
] satisfies readonly BuilderSection[];
