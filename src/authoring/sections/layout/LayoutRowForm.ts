import type { MarkupCellKind } from "../../../pages/cells/MarkupCellKind";
import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";

/** The kinds that are chosen most, then those that the canvas has no widget for. */
const tiles: readonly MarkupCellKind[] = [
  ...(["table", "chart", "marker", "content", "instructions", "statistics", "text", "wiki"] as const),
  ...(["catalog", "radio", "radioList", "static", "compute", "template"] as const),
  ...(["progress", "dashboard", "chartSparse", "simpleTable", "scheduleView", "scheduleResource"] as const),
  ...(["chooser", "randomSuggest", "generate", "spacer", "blocks", "weather", "QR"] as const),
  ...(["dropdown", "timezone", "color", "attachment", "purchase", "stripe", "callerid"] as const),
];

const fieldTiles: readonly MarkupCellKind[] = [
  ...(["field", "timezone", "color", "date", "block", "select", "radio", "radioList", "checkbox"] as const),
  ...(["time", "phone", "boolean", "dropdown", "attachment"] as const),
];

const on = (...kinds: readonly MarkupCellKind[]): Pick<FieldSpec, "conditional"> => ({
  conditional: { left: "tile", right: kinds },
});

const columns = (...names: readonly [title: string, field: string][]) => ({
  fields: names.map(([title, field]) => ({ title, field })),
});

/** How dispatches are gathered: the key of a bucket, its label, its length and where it begins. */
const timeSeries: Pick<FieldSpec, "resource" | "kind" | "opts"> = {
  resource: "admin.form.timeSeries",
  kind: FieldKind.DROPDOWN,
  opts: [
    ["YYYY-MM-DD;D MMM;P1D", "Days"],
    ["GGGG-WW;[W]W;P1W;isoWeek", "Weeks"],
    ["YYYY-MM;MMM YYYY;P1M;month", "Months"],
  ],
};

const tracker = (path: string, title: string, property: "id" | "handle"): FieldSpec => ({
  path,
  title,
  kind: FieldKind.TRACKERS,
  config: { property, allowClear: true },
});

const StatisticsForm: readonly FieldSpec[] = [
  { path: "title", resource: "admin.form.title" },
  { path: "icon", resource: "admin.form.icon" },
  {
    path: "handles",
    resource: "admin.form.stats.trackers",
    kind: FieldKind.TRACKERS,
    config: { mode: "multi", property: "handle" },
  },
  {
    path: "formatBackground",
    resource: "admin.form.stats.formatBackground",
    kind: FieldKind.TABLE,
    config: columns(["Range", "range"], ["Color", "color"]),
  },
];

const TaskForm: readonly FieldSpec[] = [
  { path: "title", resource: "admin.form.title" },
  tracker("filter.tracker", "Done with an entry of", "handle"),
  tracker("tracker", "Opens a new entry of", "id"),
  {
    path: "mode",
    title: "Done by",
    kind: FieldKind.DROPDOWN,
    opts: [
      ["singleton", "One entry"],
      ["count", "Several entries"],
    ],
  },
  { path: "complete", title: 'Rule for "done"' },
  { path: "iconNew", resource: "admin.form.taskIconOptional" },
  { path: "iconComplete", resource: "admin.form.taskIconCompleted" },
];

const ActionForm: readonly FieldSpec[] = [
  { path: "title", resource: "admin.form.title" },
  { path: "description", resource: "admin.form.descriptionOptional" },
  { path: "icon", resource: "admin.form.icon" },
  { path: "target", resource: "admin.form.target" },
];

/** One cell of a page. Each kind of cell has its own settings; `pages/cells` reads them. */
export const LayoutRowForm: readonly FieldSpec[] = [
  {
    path: "title",
    resource: "admin.form.title",
    conditional: { left: "tile", right: ["compute"], op: "not" },
  },
  { path: "tile", resource: "admin.form.tile", kind: FieldKind.DROPDOWN, opts: tiles },
  { path: "condition", resource: "admin.form.condition" },
  {
    path: "query",
    resource: "admin.form.query",
    kind: FieldKind.CODE,
    ...on("statistics", "dispatch", "calendar", "attributes"),
  },
  {
    path: "query",
    title: "Lists",
    kind: FieldKind.TABLE,
    config: columns(["Title", "title"], ["Query", "query"]),
    ...on("roster"),
  },
  {
    path: "attributes",
    resource: "admin.form.attributes",
    kind: FieldKind.TABLE,
    config: columns(["Attribute", "source"], ["Title", "title"]),
    ...on("attributes"),
  },
  {
    path: "body",
    resource: "admin.form.body",
    kind: FieldKind.BLOCK,
    ...on("content", "static"),
  },
  { path: "empty", title: "Text without groups", kind: FieldKind.BLOCK, ...on("groups") },
  { path: "chart.timeSeries", ...timeSeries, ...on("chart", "chartSparse") },
  { path: "table.timeSeries", ...timeSeries, ...on("table") },
  { path: "dashboard.timeSeries", ...timeSeries, ...on("dashboard") },
  { path: "chart.groupBy", resource: "admin.form.groupBy", ...on("chart", "chartSparse") },
  { path: "table.groupBy", resource: "admin.form.groupBy", ...on("table") },
  { path: "grid.dispatches", resource: "admin.form.grid.dispatches", kind: FieldKind.BLOCK, ...on("grid") },
  { path: "grid.users", resource: "admin.form.grid.users", kind: FieldKind.BLOCK, ...on("grid") },
  {
    path: "attachment",
    resource: "admin.form.attachment",
    kind: FieldKind.ATTACHMENT,
    opts: { entity: "layout" },
    ...on("attachedFile"),
  },
  { path: "image.url", title: "Address of the picture", ...on("image") },
  { path: "image.height", title: "Height in px", kind: FieldKind.NUMERIC, ...on("image") },
  {
    path: "stats",
    resource: "admin.form.stats",
    kind: FieldKind.FIELD_LIST,
    opts: StatisticsForm,
    ...on("statistics"),
  },
  { path: "table.takeFirst", resource: "admin.form.table.takeFirst", ...on("table") },
  { path: "table.takeLast", resource: "admin.form.table.takeLast", ...on("table") },
  { path: "table.width", resource: "admin.form.table.firstCol", kind: FieldKind.NUMERIC, ...on("table") },
  {
    path: "connect.source",
    resource: "admin.form.connect.source",
    ...on("tasks", "schedule", "scheduleView", "marker", "instructions"),
  },
  { ...tracker("filter.tracker", "Tracker of the plan", "handle"), ...on("schedule", "scheduleView") },
  { path: "filter.match", resource: "admin.form.filter.match", ...on("schedule", "scheduleView") },
  { path: "tasks", title: "Tasks", kind: FieldKind.FIELD_LIST, opts: TaskForm, ...on("tasks") },
  { path: "actions", title: "Actions", kind: FieldKind.FIELD_LIST, opts: ActionForm, ...on("actions") },
  { path: "form.property", resource: "admin.form.property", ...on(...fieldTiles) },
  { path: "form.default", title: "Default", ...on(...fieldTiles) },
  { path: "form.condition", resource: "admin.form.condition", ...on(...fieldTiles) },
  {
    path: "form.opts.enum",
    resource: "admin.form.opts.enum",
    kind: FieldKind.TABLE,
    config: columns(["Display", "display"], ["Value", "value"]),
    ...on("select", "radio", "radioList", "checkbox", "dropdown"),
  },
  {
    path: "connect",
    resource: "admin.form.connect",
    kind: FieldKind.TABLE,
    config: {
      ...columns(
        ["Source", "source"],
        ["Title", "title"],
        ["Pick", "pick"],
        ["Apply", "apply"],
        ["Format", "format"],
        ["Grouped", "groupedFormat"],
      ),
      template: { apply: "sum(ls)" },
    },
    ...on("table", "chart", "chartSparse", "dashboard"),
  },
  {
    path: "options.visual",
    resource: "admin.form.options.visual",
    kind: FieldKind.DROPDOWN,
    opts: ["none", "save"],
    ...on("compute"),
  },
  {
    path: "rules",
    resource: "admin.form.rules",
    kind: FieldKind.TABLE,
    config: columns(["Rule", "text"], ["Set", "key"], ["If true", "success"], ["If false", "fail"]),
    ...on("compute"),
  },
  {
    path: "expressions",
    resource: "admin.form.resource",
    kind: FieldKind.TABLE,
    config: columns(["Rule", "text"], ["Set", "key"]),
    ...on("compute"),
  },
  { ...tracker("save.tracker", "Save as an entry of", "id"), ...on("compute") },
  {
    path: "lines",
    resource: "admin.form.lines",
    kind: FieldKind.TABLE,
    config: columns(["Rule", "text"]),
    ...on("template"),
  },
  { path: "progress.title", title: "Title of the period", ...on("progress") },
  { path: "progress.start", title: "First day", kind: FieldKind.DATE, ...on("progress") },
  { path: "progress.length", title: "Number of days", kind: FieldKind.NUMERIC, ...on("progress") },
  {
    path: "progress.min",
    title: "Shows from this day on (-7: a week before)",
    kind: FieldKind.NUMERIC,
    ...on("progress"),
  },
  {
    path: "progress.max",
    title: "Shows so many days after the end (7: a week)",
    kind: FieldKind.NUMERIC,
    ...on("progress"),
  },
  { path: "progress.background", title: "Background", kind: FieldKind.COLOR, ...on("progress") },
  { path: "progress.match.active", title: "Text during the period", ...on("progress") },
];
