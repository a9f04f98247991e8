import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import type { EntryKinds } from "../../../ui/forms/structured/entryKinds";
import { condition } from "../condition";
import { half, third } from "../fieldWidths";
import { lockFields } from "./lockFields";

const variantKinds: EntryKinds = {
  "": { title: "The content of the day", form: [] },
  dispatch: {
    title: "An entry of the tracker",
    form: [
      {
        path: "values",
        title: "First values of the entry",
        kind: FieldKind.JSON,
        default: {},
        config: { height: 120 },
      },
    ],
  },
  wiki: {
    title: "A wiki page",
    form: [{ path: "actionId", resource: "admin.module.infoLink", kind: FieldKind.WIKI_PAGES }],
  },
  form: {
    title: "A layout",
    form: [
      { path: "actionId", title: "Layout", kind: FieldKind.LAYOUTS, config: { query: "form:any,page:any" } },
    ],
  },
  maintenance: {
    title: "Contents in turn",
    form: [
      {
        path: "maintenanceGroup",
        kind: FieldKind.GROUPING,
        title: "Contents such as lesson-01 and lesson-02, each with a task that has this variant's handle",
        opts: [
          { path: "maintenance.handleBase", title: "Handle without the number" },
          { path: "maintenance.count", title: "How many there are", kind: FieldKind.NUMERIC },
          {
            path: "maintenance.digits",
            title: "Digits of the number",
            kind: FieldKind.NUMERIC,
            default: "2",
          },
          {
            path: "maintenance.query",
            title: "The next one comes",
            kind: FieldKind.DROPDOWN,
            opts: [
              ["DDD", "Each day"],
              ["w", "Each week"],
              ["M", "Each month"],
            ],
            default: "DDD",
          },
          { path: "maintenance.id", title: "Program id" },
        ],
      },
    ],
  },
};

/** Such a task has the handle that it has in the content. */
const playsDay = { left: "action", right: [""] };

/** A task: what it opens, for whom and when it is there, and which entries complete it. */
export const ProgramVariantForm: readonly FieldSpec[] = [
  {
    path: "handle",
    resource: "admin.form.variantHandle",
    kind: FieldKind.CONTENT_TASKS,
    opts: { path: "days", key: "id" },
    config: { ...half, help: "The handle of a task in the contents of the days or the pre program" },
    conditional: playsDay,
  },
  {
    path: "handle",
    resource: "admin.form.variantHandle",
    config: half,
    conditional: { ...playsDay, op: "not" },
  },
  { path: "description", resource: "form.description", config: half },
  {
    path: "useDate",
    title: "Is done for",
    kind: FieldKind.DROPDOWN,
    opts: [
      ["", "The day that is shown"],
      ["now", "Today"],
    ],
    config: third,
  },
  {
    path: "kind",
    title: "Counts as",
    kind: FieldKind.DROPDOWN,
    opts: [
      ["task", "Something to do"],
      ["information", "Something to know"],
    ],
    default: "task",
    config: third,
  },
  {
    path: ".",
    title: "Opens",
    kind: FieldKind.KIND,
    opts: { path: "action", kinds: variantKinds },
    config: third,
  },
  {
    path: "dataGroup",
    kind: FieldKind.GROUPING,
    resource: "admin.form.dataGroup",
    opts: [
      {
        path: "dataSource",
        resource: "admin.form.connect.source",
        kind: FieldKind.PLUCK,
        opts: { path: "dataSources", key: "id" },
      },
      { path: "tracker", resource: "admin.form.entryTracker", kind: FieldKind.TRACKERS },
    ],
  },
  {
    path: "statusGroupFilter",
    kind: FieldKind.GROUPING,
    resource: "admin.form.statusGroupFilter",
    opts: [
      {
        path: "filter",
        resource: "admin.form.filter.data.source",
        kind: FieldKind.TRACKERS,
        config: { mode: "multi", needed: "Without a tracker here, the task is never done." },
      },
      {
        path: "dateMatch",
        resource: "admin.form.dateMatch",
        kind: FieldKind.MAP,
        opts: {
          "YYYY-MM-DD": "Day",
          "YYYY-ww": "Week",
          "YYYY-WW": "ISO Week",
          "GGGG-MM": "Month",
          "YYYY-Q": "Quarter",
          YYYY: "Year",
          d: "Day of the week",
          D: "Day of the month",
          "*": "Any day",
        },
      },
    ],
  },
  lockFields.ofTask,
  { ...condition, path: "rule", resource: "admin.form.displayRule" },
];
