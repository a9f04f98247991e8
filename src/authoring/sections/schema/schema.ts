/*
 * Describes the section that edits the data definitions under "properties", each a single value or
 * a group of several. The choice under "Holds" steers the form: "object" brings the table of
 * nested values, any other type the fields for the default and the template.
 */
import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import type { TableColumn } from "../../../ui/forms/structured/fieldsOf";
import type { BuilderSection } from "../BuilderSection";
import { half } from "../fieldWidths";

/**
 * Shared by the form and its table. Only the form adds "object", so a value inside a group can't
 * be made a group itself.
 */
const plainTypes = [
  ["string", "A text"],
  ["number", "A number"],
  ["boolean", "Yes or no"],
] as const;

/**
 * Used as it stands for the table and turned round by op "not" for the fields of a single value,
 * so the two never show together.
 */
const several = { left: "type", right: ["object"] };

const valueColumns: readonly TableColumn[] = [
  { title: "Title", field: "title" },
  { title: "Holds", field: "type", kind: FieldKind.DROPDOWN, opts: plainTypes },
  { title: "Without a value", field: "default" },
  { title: "Shown as", field: "$template" },
  { title: "Stored as", field: "key" },
];

/** A value of the data, or several that belong together. */
const SchemaValueForm: readonly FieldSpec[] = [
  { path: "title", resource: "admin.form.title", config: half },
  {
    path: "type",
    title: "Holds",
    kind: FieldKind.DROPDOWN,
    opts: [...plainTypes, ["object", "Several values"]],
    config: half,
  },
  { path: "default", title: "Without a value", conditional: { ...several, op: "not" } },
  {
    path: "$template",
    title: "Shown as",
    config: { help: "{numeral:0.0} kg" },
    conditional: { ...several, op: "not" },
  },
  {
    path: "properties",
    title: "Values",
    kind: FieldKind.TABLE,
    config: { key: "key", hasPlainKeys: true, template: { type: "string" }, fields: valueColumns },
    conditional: several,
  },
];

/** Which data an org keeps of its people, its groups or itself. */
export default [
  {
    kind: "object",
    path: "properties",
    title: "Data",
    display: ["title", ":key"],
    defaults: ["[title]", "---"],
    template: { type: "string" },
    naming: { field: "title", lasting: "builder.key-of-value" },
    form: SchemaValueForm,
  },
] satisfies readonly BuilderSection[];
