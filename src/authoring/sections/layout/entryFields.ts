/*
 * Describes, as one flat list, the settings of cells where members enter something or follow it
 * up. Each entry ties a path inside the cell to a label and mostly an editor, and ends by
 * spreading `on(...)`, which makes it depend on the cell's `tile`. Filtering the list by that
 * condition yields the form of one kind. Lists inside a cell, such as tasks and activities, pass a
 * form of their own as `opts`.
 */
import type { MarkupCellKind } from "../../../pages/cells/MarkupCellKind";
import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import { table } from "../table";
import { tracker } from "../trackerFields";
import { on } from "./tiles";

/**
 * These kinds share `form.property`, `form.default` and `form.condition`, so a kind added here
 * gets all three. `as const` keeps the names as literals; the spread arrays would otherwise widen
 * to `string[]` and not fit `MarkupCellKind`.
 */
const fieldTiles: readonly MarkupCellKind[] = [
  ...(["field", "timezone", "color", "date", "block", "select", "radio", "radioList", "checkbox"] as const),
  ...(["time", "phone", "boolean", "dropdown", "attachment"] as const),
];

/**
 * Each kind here is also in `fieldTiles`, and a new one belongs in both: this list adds just the
 * choices and their sorting. A `select` thus shows five `form` fields, a `date` the first three.
 */
const choiceTiles: readonly MarkupCellKind[] = ["select", "radio", "radioList", "checkbox", "dropdown"];

/**
 * Paths start at one task of the `tasks` list, not at the cell. The two trackers are set apart:
 * `filter.tracker` is the one whose entries count as done, `tracker` the one a new entry is opened
 * of.
 */
const TaskForm: readonly FieldSpec[] = [
  { path: "title", resource: "admin.form.title" },
  tracker("filter.tracker", "Done with an entry of"),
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
  { path: "complete", title: 'Rule for "done"' },
  { path: "iconNew", resource: "admin.form.taskIconOptional" },
  { path: "iconComplete", resource: "admin.form.taskIconCompleted" },
];

/**
 * The form of one item in `schedule`, shared by the `schedule` and `scheduleView` cells, so a
 * change here reaches both.
 */
const ActivityForm: readonly FieldSpec[] = [
  { path: "title", resource: "admin.form.title" },
  { path: "attribute", title: "Attribute of the plan" },
  { path: "icon", resource: "admin.form.icon" },
  { path: "color", resource: "admin.module.color" },
  tracker("tracker", "Opens a new entry of"),
];

/** Of cells in which members enter something, or see what became of it. */
export const entryFields: readonly FieldSpec[] = [
  {
    path: "connect.source",
    resource: "admin.form.connect.source",
    ...on("tasks", "schedule", "scheduleView", "marker", "instructions"),
  },
  { ...tracker("filter.tracker", "Tracker of the plan"), ...on("schedule", "scheduleView") },
  { path: "filter.match", resource: "admin.form.filter.match", ...on("schedule", "scheduleView") },
  { ...tracker("completions.tracker", "Done with an entry of"), ...on("schedule", "scheduleView") },
  { ...tracker("addSchedule.tracker", "Plans the day with"), ...on("schedule") },
  {
    path: "schedule",
    title: "Activities",
    kind: FieldKind.FIELD_LIST,
    opts: ActivityForm,
    ...on("schedule", "scheduleView"),
  },
  { path: "tasks", title: "Tasks", kind: FieldKind.FIELD_LIST, opts: TaskForm, ...on("tasks") },
  { path: "form.property", resource: "admin.form.property", ...on(...fieldTiles) },
  { path: "form.default", title: "Default", ...on(...fieldTiles) },
  { path: "form.condition", resource: "admin.form.condition", ...on(...fieldTiles) },
  {
    path: "form.opts.enum",
    resource: "admin.form.opts.enum",
    ...table(["Display", "display"], ["Value", "value"]),
    ...on(...choiceTiles),
  },
  {
    path: "form.config.sort",
    title: "Sorts the choices by name",
    kind: FieldKind.BOOLEAN,
    default: true,
    ...on(...choiceTiles),
  },
  { path: "name", resource: "admin.form.property", ...on("chooser") },
  {
    path: "chooser",
    resource: "admin.form.opts.enum",
    ...table(["Title", "title"], ["Value", "value"]),
    ...on("chooser"),
  },
  { path: "actions", title: "Suggestions", ...table(["Activity", "activity"]), ...on("randomSuggest") },
  { ...tracker("dispatch.tracker", "Opens a new entry of"), ...on("randomSuggest") },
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
    ...table(["Rule", "text"], ["Set", "key"], ["If true", "success"], ["If false", "fail"]),
    ...on("compute"),
  },
  {
    path: "expressions",
    resource: "admin.form.resource",
    ...table(["Rule", "text"], ["Set", "key"]),
    ...on("compute"),
  },
  { ...tracker("save.tracker", "Save as an entry of", "id"), ...on("compute") },
  { path: "lines", resource: "admin.form.lines", ...table(["Rule", "text"]), ...on("template") },
];
