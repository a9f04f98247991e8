import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";

const isOpening = (...actions: string[]) => ({ left: "action", right: actions });

/** A task: what it opens, for whom and when it is there, and which entries complete it. */
export const ProgramVariantForm: readonly FieldSpec[] = [
  {
    path: "titleGroup",
    kind: FieldKind.GROUPING,
    resource: "admin.form.taskEntry",
    opts: [
      { path: "handle", resource: "admin.form.variantHandle" },
      { path: "description", resource: "form.description" },
    ],
  },
  {
    path: "actionGroup",
    kind: FieldKind.GROUPING,
    title: "What it opens",
    opts: [
      {
        path: "action",
        title: "Opens",
        kind: FieldKind.DROPDOWN,
        opts: [
          ["", "The content of the day"],
          ["dispatch", "An entry of the tracker"],
          ["wiki", "A wiki page"],
          ["form", "A layout"],
          ["maintenance", "Contents in turn"],
        ],
      },
      {
        path: "useDate",
        title: "Is done for",
        kind: FieldKind.DROPDOWN,
        opts: [
          ["", "The day that is shown"],
          ["now", "Today"],
        ],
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
      },
    ],
  },
  {
    path: "actionId",
    resource: "admin.module.infoLink",
    kind: FieldKind.WIKI_PAGES,
    conditional: isOpening("wiki"),
  },
  { path: "actionId", title: "Layout", kind: FieldKind.LAYOUTS, conditional: isOpening("form") },
  {
    path: "maintenanceGroup",
    kind: FieldKind.GROUPING,
    title: "Contents in turn: their handles end in a number, such as lesson-01",
    conditional: isOpening("maintenance"),
    opts: [
      { path: "maintenance.handleBase", title: "Handle without the number" },
      { path: "maintenance.count", title: "How many there are", kind: FieldKind.NUMERIC },
      { path: "maintenance.digits", title: "Digits of the number", kind: FieldKind.NUMERIC, default: "2" },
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
  {
    path: "values",
    title: "First values of the entry",
    kind: FieldKind.JSON,
    default: {},
    config: { height: 120 },
    conditional: isOpening("dispatch"),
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
        config: { mode: "multi" },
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
  { path: "lock", resource: "admin.form.lock" },
  { path: "rule", resource: "admin.form.displayRule" },
];
