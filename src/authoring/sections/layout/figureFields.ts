/*
 * Describes the settings of cells that turn entries into charts, tables, grids and progress bars.
 * As in the entry fields, a row is limited to its kinds by a condition on `tile`. A setting that
 * several kinds keep under their own key, such as the time series, is listed once per path, while
 * kinds that keep it in the same place share one row. Columns of a grid and statistics are lists
 * with nested forms, and a column's form depends in turn on its own `render`.
 */
import type { MarkupCellKind } from "../../../pages/cells/MarkupCellKind";
import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import { choice } from "../choice";
import { pairTable, table } from "../table";
import { tracker, trackers } from "../trackerFields";
import { on } from "./tiles";

/** How dispatches are gathered: the key of a bucket, its label, its length and where it begins. */
const timeSeries = (path: string, ...kinds: readonly MarkupCellKind[]): FieldSpec => ({
  path,
  resource: "admin.form.timeSeries",
  kind: FieldKind.DROPDOWN,
  opts: [
    ["YYYY-MM-DD;D MMM;P1D", "Days"],
    ["GGGG-WW;[W]W;P1W;isoWeek", "Weeks"],
    ["YYYY-MM;MMM YYYY;P1M;month", "Months"],
  ],
  ...on(...kinds),
});

/**
 * Held in a constant because the `connect` field needs it twice: once spread whole, and once for
 * its `config`. Writing `config` after the spread replaces that object entirely, so
 * `connections.config` is spread into the new one to keep what `table` put there, with the
 * `sum(ls)` template added to it.
 */
const connections = table(
  ["Source", "source"],
  ["Title", "title"],
  ["Pick", "pick"],
  ["Apply", "apply"],
  ["Format", "format"],
  ["Grouped", "groupedFormat"],
);

/**
 * The form of one item in `stats`, with paths that start at that item. `formatBackground` is
 * itself a table, so one statistic can pair several ranges with a color each.
 */
const StatisticsForm: readonly FieldSpec[] = [
  { path: "title", resource: "admin.form.title" },
  { path: "icon", resource: "admin.form.icon" },
  trackers("handles", "admin.form.stats.trackers"),
  {
    path: "formatBackground",
    resource: "admin.form.stats.formatBackground",
    ...table(["Range", "range"], ["Color", "color"]),
  },
];

/**
 * Does for the columns of a grid what `on` does for cells, but tests `render` of the column
 * instead of `tile`. It is spread last in a field, so its condition wins over one that came with
 * an earlier spread. The return type holds `conditional` alone, which keeps the spread from
 * touching path, label or editor.
 */
const ofColumns = (...renders: readonly string[]): Pick<FieldSpec, "conditional"> => ({
  conditional: { left: "render", right: renders },
});

/** What is shown of each entry: the title and the type of a value, by its key in the tracker. */
const metrics = {
  kind: FieldKind.TABLE,
  config: {
    key: "path",
    fields: [
      { title: "Value of the tracker", field: "path" },
      { title: "Title", field: "0" },
    ],
    template: [],
  },
};

/**
 * The form of one column in `grid.fields`. `render` has no condition of its own here, since the
 * other fields hang on its value. With `images` the form goes on to show `trackers` and
 * `takeRight`; with `dispatch` it shows `title`, `trackers` and `createTracker`; with `attributes`
 * just the table of attributes. A new value of `render` needs its name added to the `ofColumns`
 * call of each field it uses, or the column shows nothing but the choice itself.
 */
const GridColumnForm: readonly FieldSpec[] = [
  choice("render", "admin.form.displayAs", ["attributes", "metrics", "images", "dispatch"]),
  { path: "title", resource: "admin.form.title", ...ofColumns("dispatch") },
  { ...trackers("trackers", "admin.form.stats.trackers"), ...ofColumns("metrics", "images", "dispatch") },
  {
    path: "attributes",
    resource: "admin.form.attributes",
    ...table(["Attribute", "source"], ["Title", "title"]),
    ...ofColumns("attributes"),
  },
  { path: "show", title: "Values", ...metrics, ...ofColumns("metrics") },
  { path: "takeRight", title: "Number of pictures", kind: FieldKind.NUMERIC, ...ofColumns("images") },
  { ...tracker("createTracker", "Opens a new entry of"), ...ofColumns("dispatch") },
];

/** Of cells that count and draw what members wrote. */
export const figureFields: readonly FieldSpec[] = [
  timeSeries("chart.timeSeries", "chart", "chartSparse"),
  timeSeries("table.timeSeries", "table"),
  timeSeries("dashboard.timeSeries", "dashboard"),
  { path: "chart.groupBy", resource: "admin.form.groupBy", ...on("chart", "chartSparse") },
  { path: "table.groupBy", resource: "admin.form.groupBy", ...on("table") },
  { path: "grid.dispatches", resource: "admin.form.grid.dispatches", kind: FieldKind.CODE, ...on("grid") },
  { path: "grid.users", resource: "admin.form.grid.users", kind: FieldKind.CODE, ...on("grid") },
  { path: "grid.fields", title: "Columns", kind: FieldKind.FIELD_LIST, opts: GridColumnForm, ...on("grid") },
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
    path: "connect",
    resource: "admin.form.connect",
    ...connections,
    config: { ...connections.config, template: { apply: "sum(ls)" } },
    ...on("table", "chart", "chartSparse", "dashboard"),
  },
  { path: "data.rows", title: "Rows", ...pairTable("Left", "Right"), ...on("simpleTable") },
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
