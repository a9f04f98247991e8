import { icon } from "../../../admin/frame/icon";
import type { TextId } from "../../../locales/TextId";
import { givenSource } from "../../../pages/cells/faultySetting";
import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import type { TableColumn } from "../../../ui/forms/structured/fieldsOf";
import { tracker } from "../trackerFields";

/** Formatted text has an editor instead. */
export const body: FieldSpec = {
  path: "body",
  resource: "admin.form.body",
  kind: FieldKind.BLOCK,
  conditional: { left: "tile", right: ["text"], op: "not" },
};

const sources = { path: "dataSources", key: "id", given: [givenSource] };

const sourceAt = (path: string): FieldSpec => ({
  path,
  resource: "admin.form.connect.source",
  kind: FieldKind.PLUCK,
  opts: sources,
});

/** What was written on the page's day. */
export const source = sourceAt("connect.source");

/** What a series picks is an expression over the entry's values. */
const picked = { before: "values." };

const columns: readonly TableColumn[] = [
  { title: "Source", field: "source", kind: FieldKind.PLUCK, opts: sources },
  { title: "Title", field: "title" },
  { title: "Pick", field: "pick", kind: FieldKind.METRIC, opts: picked },
  { title: "Apply", field: "apply" },
  { title: "Format", field: "format" },
  { title: "Grouped", field: "groupedFormat" },
];

/** What is counted and drawn. */
export const series: FieldSpec = {
  path: "connect",
  resource: "admin.form.connect",
  kind: FieldKind.TABLE,
  config: { fields: columns, template: { apply: "sum(ls)" } },
};

const GoalForm: readonly FieldSpec[] = [
  { path: "title", resource: "admin.form.title" },
  sourceAt("source"),
  tracker("filter", "Counts entries of", "id"),
  {
    path: "pick",
    title: "Value to add up (without one, counts entries)",
    kind: FieldKind.METRIC,
    opts: picked,
  },
  { path: "state", title: "Done when", config: { help: "For example: result >= 30" } },
  { path: "options.instruction", title: "Text until then" },
  { path: "options.complete", title: "Text when it is done" },
  { path: "options.background", resource: "admin.module.color", kind: FieldKind.COLOR },
  tracker("options.dispatch.tracker", "Opens a new entry of", "id"),
];

/** What members want to reach each day. */
export const goals: FieldSpec = {
  path: "connect",
  title: "Goals",
  kind: FieldKind.FIELD_LIST,
  opts: GoalForm,
  config: { template: { apply: "sum(ls)" } },
};

export const eachDay = "YYYY-MM-DD;D MMM;P1D";

/** How dispatches are gathered: the key of a bucket, its label, its length and where it begins. */
export const timeSeries = (path: string): FieldSpec => ({
  path,
  resource: "admin.form.timeSeries",
  kind: FieldKind.DROPDOWN,
  opts: [
    [eachDay, "Days"],
    ["GGGG-WW;[W]W;P1W;isoWeek", "Weeks"],
    ["YYYY-MM;MMM YYYY;P1M;month", "Months"],
  ],
});

const ActivityForm: readonly FieldSpec[] = [
  { path: "title", resource: "admin.form.title" },
  { path: "attribute", title: "Attribute of the plan (a “clock-range”)", kind: FieldKind.METRIC },
  icon("icon"),
  { path: "color", resource: "admin.module.color", kind: FieldKind.COLOR },
  tracker("tracker", "Opens a new entry of"),
];

/** A day's plan, and what became of it. */
export const plan: readonly FieldSpec[] = [
  source,
  tracker("filter.tracker", "Tracker of the plan"),
  { path: "filter.match", resource: "admin.form.filter.match" },
  tracker("completions.tracker", "Done with an entry of"),
  { path: "schedule", title: "Activities", kind: FieldKind.FIELD_LIST, opts: ActivityForm },
];

/** Each kind of cell asks something else of the server. */
export const query = (path: string, resource: TextId, example: string): FieldSpec => ({
  path,
  resource,
  kind: FieldKind.CODE,
  config: { help: `For example: ${example}` },
});

/** What has no field. The canvas also names a cell's missing setting by it. */
export const inJson = (path: string, title: string): FieldSpec => ({
  path,
  title,
  kind: FieldKind.HELP,
  config: { help: "These are set under “JSON”, above. Without them, members see nothing." },
});
