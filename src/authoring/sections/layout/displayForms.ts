import { icon } from "../../../admin/frame/icon";
import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import { condition } from "../condition";
import { pairTable, table } from "../table";
import { tracker, trackers } from "../trackerFields";
import { type CellForm, tall } from "./CellForm";
import { GridColumnForm } from "./GridColumnForm";
import { body, eachDay, goals, inJson, plan, query, series, source, timeSeries } from "./sharedFields";

const StatisticsForm: readonly FieldSpec[] = [
  { path: "title", resource: "admin.form.title" },
  icon("icon"),
  trackers("handles", "admin.form.stats.trackers"),
  {
    path: "formatBackground",
    resource: "admin.form.stats.formatBackground",
    kind: FieldKind.TABLE,
    config: {
      fields: [
        { title: "Range", field: "range" },
        { title: "Color", field: "color", kind: FieldKind.COLOR },
      ],
    },
  },
];

const doneWith = tracker("filter.tracker", "Done with an entry of");

const TaskForm: readonly FieldSpec[] = [
  { path: "title", resource: "admin.form.title" },
  icon("icon"),
  { path: "color", resource: "admin.module.color", kind: FieldKind.COLOR },
  { ...doneWith, config: { ...doneWith.config, needed: "Without one, the task is never ticked off." } },
  tracker("tracker", "Opens a new entry of"),
  {
    path: "mode",
    title: "Done by",
    kind: FieldKind.DROPDOWN,
    opts: [
      ["singleton", "One entry"],
      ["count", "Several entries"],
    ],
  },
  { path: "complete", title: 'Rule for "done"', config: condition.config },
  icon("iconNew", { resource: "admin.form.taskIconOptional" }),
  icon("iconComplete", { resource: "admin.form.taskIconCompleted" }),
];

/** Of a list that scrolls by itself. */
const listHeight: FieldSpec = { path: "display.height", title: "Height (such as 300px)" };

const anyTracker = { kind: FieldKind.TRACKERS, config: { allowClear: true } };

const CatalogForm: readonly FieldSpec[] = [
  { path: "title", resource: "admin.form.title" },
  { path: "description", resource: "form.description" },
  { path: "icon", title: "Address of the picture" },
];

const shownByTracker = { left: "wiki.show", right: ["tracker"] };

const chart = [
  series,
  timeSeries("chart.timeSeries"),
  { path: "chart.groupBy", resource: "admin.form.groupBy", kind: FieldKind.METRIC },
] as const;

const palette = "admin.form.display";

/** Cells that show something, in the order of the palette. */
export const displayForms = {
  chart: { resource: "admin.module.chart", palette, icon: "fal fa-chart-area", height: tall, form: chart },
  table: {
    resource: "admin.module.table",
    palette,
    icon: "fal fa-th",
    height: tall,
    form: [
      series,
      timeSeries("table.timeSeries"),
      { path: "table.groupBy", resource: "admin.form.groupBy", kind: FieldKind.METRIC },
      { path: "table.takeFirst", resource: "admin.form.table.takeFirst" },
      { path: "table.takeLast", resource: "admin.form.table.takeLast" },
      { path: "table.width", resource: "admin.form.table.firstCol", kind: FieldKind.NUMERIC },
    ],
  },
  content: { resource: "admin.module.markup", palette, icon: "fal fa-code", form: [body] },
  grid: {
    resource: "grid.title",
    palette,
    icon: "fal fa-border-all",
    height: tall,
    form: [
      query("grid.dispatches", "admin.form.grid.dispatches", "all users, all trackers from -7 to +0 days"),
      query("grid.users", "admin.form.grid.users", "given groups [members]"),
      { path: "grid.fields", title: "Columns", kind: FieldKind.FIELD_LIST, opts: GridColumnForm },
    ],
  },
  dispatch: {
    resource: "admin.module.dispatchQuery",
    palette,
    icon: "fal fa-database",
    height: tall,
    form: [
      query("query", "admin.form.query", "given user [$context], all trackers from -7 to +0 days"),
      {
        path: "component",
        title: "Cards",
        kind: FieldKind.DROPDOWN,
        opts: ["simple", "agenda", "user", "info"],
      },
      listHeight,
    ],
  },
  statistics: {
    resource: "admin.menu.statistics",
    palette,
    icon: "fal fa-analytics",
    height: tall,
    form: [
      query("query", "admin.form.query", "all users, all trackers all from -14 to +0 days"),
      { path: "stats", resource: "admin.form.stats", kind: FieldKind.FIELD_LIST, opts: StatisticsForm },
    ],
  },
  attributes: {
    resource: "admin.form.attributes",
    palette,
    icon: "fal fa-list-ul",
    height: tall,
    form: [
      query("query", "admin.form.query", "given user [$context]"),
      {
        path: "attributes",
        resource: "admin.form.attributes",
        ...table(["Attribute", "source"], ["Title", "title"]),
      },
    ],
  },
  wiki: {
    resource: "admin.menu.wiki",
    palette,
    icon: "fal fa-file-alt",
    form: [
      {
        path: "wiki.contentId",
        title: "Wiki page",
        kind: FieldKind.WIKI_PAGES,
        config: { nameAt: "wiki.contentTitle" },
      },
      { path: "wiki.description", resource: "admin.form.descriptionOptional" },
      icon("wiki.icon"),
      {
        path: "wiki.show",
        title: "Show",
        kind: FieldKind.DROPDOWN,
        opts: ["always", ["tracker", "By the latest entry of a tracker"]],
      },
      { ...source, conditional: shownByTracker },
      { ...tracker("wiki.tracker", "Latest entry of", "id"), conditional: shownByTracker },
      { path: "wiki.rule.left", title: "Its value", kind: FieldKind.METRIC, conditional: shownByTracker },
      {
        path: "wiki.rule.operator",
        title: "Comparison",
        kind: FieldKind.DROPDOWN,
        opts: ["is", "not", "exists", "empty"],
        default: "is",
        conditional: shownByTracker,
      },
      { path: "wiki.rule.right", title: "With one of", kind: FieldKind.CHIPS, conditional: shownByTracker },
    ],
  },
  static: { resource: "admin.module.staticText", palette, icon: "fal fa-font", form: [body] },
  text: { resource: "admin.module.richText", palette, icon: "fal fa-font", height: tall, form: [body] },
  template: {
    resource: "admin.form.template",
    palette,
    icon: "fal fa-align-left",
    height: tall,
    form: [{ path: "lines", resource: "admin.form.lines", ...table(["Rule", "text"]) }],
  },
  roster: {
    resource: "admin.module.roster",
    palette,
    icon: "fal fa-users",
    height: tall,
    form: [{ path: "query", title: "Lists", ...table(["Title", "title"], ["Query", "query"]) }],
  },
  users: { resource: "admin.module.userSearch", palette, icon: "fal fa-search", height: tall, form: [] },
  inbox: { resource: "admin.module.inbox", palette, icon: "fal fa-inbox", height: tall, form: [listHeight] },
  card: { resource: "admin.module.card", palette, icon: "fal fa-tachometer-fast", height: tall, form: [] },
  calendar: {
    resource: "header.calendar",
    palette,
    icon: "fal fa-calendar",
    height: tall,
    form: [query("query", "admin.form.query", "given user [$context], all trackers $span"), listHeight],
  },
  schedule: {
    resource: "admin.tab.schedule",
    palette,
    icon: "fal fa-clock",
    height: tall,
    form: [...plan, tracker("addSchedule.tracker", "Plans the day with")],
  },
  tasks: {
    resource: "admin.form.tasks",
    palette,
    icon: "fal fa-tasks",
    height: tall,
    form: [
      { ...anyTracker, path: "filter.tracker", resource: "admin.form.filter.tracker" },
      { path: "filter.match", resource: "admin.form.filter.match" },
      { ...anyTracker, path: "action.tracker", resource: "admin.form.action.tracker" },
      source,
      { path: "tasks", title: "Tasks", kind: FieldKind.FIELD_LIST, opts: TaskForm },
    ],
  },
  image: {
    resource: "admin.form.image",
    palette,
    icon: "fal fa-image",
    height: 60,
    form: [
      {
        path: "image",
        resource: "admin.form.image",
        kind: FieldKind.ATTACHMENT,
        opts: { entity: "layout", isDescribed: true },
      },
      {
        path: "image.url",
        title: "Address of the picture",
        conditional: { left: "image.attachment", op: "empty" },
      },
      { path: "image.height", title: "Height (such as 200px)" },
    ],
  },
  attachedFile: {
    resource: "admin.module.file",
    palette,
    icon: "fal fa-paperclip",
    height: 40,
    form: [
      {
        path: "attachment",
        resource: "admin.form.attachment",
        kind: FieldKind.ATTACHMENT,
        opts: { entity: "layout" },
      },
    ],
  },

  dashboard: {
    title: "Goals of the day",
    // The cards show the first of the days that are left.
    start: { dashboard: { timeSeries: eachDay, takeLast: 1 } },
    form: [
      goals,
      timeSeries("dashboard.timeSeries"),
      { path: "dashboard.takeLast", resource: "admin.form.table.takeLast", kind: FieldKind.NUMERIC },
    ],
  },
  progress: {
    title: "Progress of a period",
    form: [
      { path: "progress.title", title: "Title of the period" },
      { path: "progress.start", title: "First day", kind: FieldKind.DATE },
      { path: "progress.length", title: "Number of days", kind: FieldKind.NUMERIC },
      { path: "progress.min", title: "First day shown (-7: a week before)", kind: FieldKind.NUMERIC },
      { path: "progress.max", title: "Days shown after the end", kind: FieldKind.NUMERIC },
      { path: "progress.background", title: "Background", kind: FieldKind.COLOR },
      { path: "progress.match.active", title: "Text during the period" },
    ],
  },
  chartSparse: {
    title: "Chart with gaps",
    form: [
      ...chart,
      {
        path: "connect",
        title: "Gaps",
        kind: FieldKind.HELP,
        config: {
          help: "An entry without the value counts as 0, so the source should ask for one tracker only.",
        },
      },
    ],
  },
  simpleTable: {
    title: "Table of texts",
    form: [{ path: "data.rows", title: "Rows", ...pairTable("Left", "Right") }],
  },
  scheduleView: { title: "Schedule to read", form: plan },
  marker: {
    title: "Marker of the day",
    icon: "fal fa-map-signs",
    form: [source, inJson("connect.match", "Meal and targets")],
  },
  instructions: {
    title: "Instructions",
    icon: "fal fa-file",
    form: [
      source,
      tracker("marker.prescription", "Coaches write them with", "id"),
      { path: "marker.data", title: "Value that holds the text", kind: FieldKind.METRIC },
      { path: "marker.color", resource: "admin.module.color", kind: FieldKind.COLOR },
    ],
  },
  catalog: {
    title: "Catalog",
    form: [{ path: "products", title: "Products", kind: FieldKind.FIELD_LIST, opts: CatalogForm }],
  },
  spacer: {
    title: "Spacer",
    form: [
      { path: "spacer.height", title: "Height (such as 200px)" },
      { path: "spacer.background", title: "Background", kind: FieldKind.COLOR },
    ],
  },
  blocks: { title: "Blocks", form: [] },
  weather: { title: "Weather", form: [] },
} satisfies Record<string, CellForm>;
