import { icon } from "../../../admin/frame/icon";
import { getPath } from "../../../core/support/documents/paths";
import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import type { BuilderSection, BuilderSummary } from "../BuilderSection";
import { dataSourceForm, newDataSource } from "../DataSourceForm";
import { half } from "../fieldWidths";
import { trackers } from "../trackerFields";
import { ProgramDayForm, playable } from "./ProgramDayForm";
import { ProgramDefinitionForm } from "./ProgramDefinitionForm";
import { ProgramVariantForm } from "./ProgramVariantForm";
import { groupedTaskForm, newGroupedTask, taskFields } from "./taskFields";

const ProgramKindSummary: readonly BuilderSummary[] = [
  {
    show: "table",
    title: "admin.form.summaryProgram.variants.title",
    rows: "variants",
    empty: "What tasks open, and what completes them, is added under “Tracking variants”.",
    data: [
      { path: "description", title: "Description" },
      { path: "handle", title: "Handle" },
      { path: "dataSource", title: "Data source" },
    ],
  },
  {
    show: "table",
    title: "admin.form.summaryProgram.days.title",
    rows: "days",
    empty: "Tasks are added to their day, under “Days”.",
    data: [
      { path: ":key", title: "Day" },
      { path: "single[0].subtitle", title: "Task 1" },
    ],
  },
];

const PreProgramTaskForm: readonly FieldSpec[] = [
  taskFields.title,
  taskFields.subtitle,
  taskFields.variant,
  { ...taskFields.icon, resource: "admin.form.taskIcon" },
  { ...taskFields.iconComplete, resource: "admin.form.taskIconComplete" },
];

const ProgramStatsForm: readonly FieldSpec[] = [
  {
    path: "statsGroup",
    kind: FieldKind.GROUPING,
    resource: "admin.form.stats",
    opts: [taskFields.title, icon("icon", half)],
  },
  trackers("trackers", "admin.form.stats.trackers"),
  {
    path: "tracker",
    resource: "admin.form.entryTracker",
    kind: FieldKind.TRACKERS,
    config: { allowClear: true },
    // Older entries name a single one.
    conditional: { left: "tracker", op: "exists" },
  },
  {
    path: "numberGroup",
    kind: FieldKind.GROUPING,
    title: "Number",
    opts: [
      { path: "format", title: "Format", default: "0,0" },
      {
        path: "progress",
        title: "Beside it",
        kind: FieldKind.DROPDOWN,
        opts: [
          ["", "Nothing"],
          ["days", "The number of days"],
        ],
      },
      { path: "expression", title: 'Calculation ("value / day")' },
    ],
  },
];

/** Beside its two lists of tasks. */
const PreProgramForm: readonly FieldSpec[] = [
  {
    path: "pre.id",
    resource: "admin.form.contentId",
    kind: FieldKind.DAY_CONTENT,
    opts: { path: "pre" },
    config: {
      ...playable,
      help: "Needed for guided tasks: members play them from here",
    },
  },
];

/** For kinds that run on every day, beside the programs. */
const SeriesForm: readonly FieldSpec[] = [
  {
    path: "modeGroup",
    kind: FieldKind.GROUPING,
    title: "Which day's turn it is",
    opts: [
      { path: "mode.query", title: "Format of the date", default: "DDD" },
      {
        path: "mode.count",
        title: "Number of days in turn",
        kind: FieldKind.NUMERIC,
        config: { help: "Without it, it is always the first day's turn." },
      },
    ],
  },
  {
    path: "mode",
    title: "Repeated tasks",
    kind: FieldKind.HELP,
    config: { help: "In a series they are there whenever it is their day's turn: day masks change nothing." },
  },
  {
    path: "cardsGroup",
    kind: FieldKind.GROUPING,
    title: "Pictures of the cards",
    opts: [
      { path: "cards.path", title: "Address, with $date for the day" },
      { path: "cards.format", title: "Format of the date", default: "YYYY-MM-DD" },
      { path: "mode.hash", title: "Version, after a picture has changed" },
    ],
  },
  {
    path: "dispatchGroup",
    kind: FieldKind.GROUPING,
    title: "Pinned dispatch of the day",
    opts: [
      { path: "dispatch.query", resource: "admin.form.query" },
      { path: "dispatch.period", title: "Period that begins on $date, such as “week”" },
    ],
  },
];

/** Whatever a member writes can complete their tasks. */
const ownEntries = "current user, all trackers from $span";

/** The plan of a kind of program. */
export default [
  {
    kind: "home",
    path: ".",
    resource: "admin.program.programKindConfig",
    summary: ProgramKindSummary,
  },
  {
    kind: "properties",
    path: "program",
    resource: "admin.program.programDefinition",
    form: ProgramDefinitionForm,
  },
  { kind: "properties", path: "options", title: "Daily series", form: SeriesForm },
  {
    kind: "array",
    path: "dataSources",
    resource: "admin.program.dataSources",
    description: "Only the first one is asked for what members have done: without any, no task is ever done",
    display: ["id"],
    template: (sources) => newDataSource(sources, ownEntries),
    form: dataSourceForm(ownEntries),
  },
  {
    kind: "array",
    path: "variants",
    resource: "admin.program.trackingVariants",
    display: ["handle", "description"],
    // One that plays a task of the content has that one's.
    handles: [{ titleOf: (variant) => getPath(variant, "action") && getPath(variant, "description") }],
    form: ProgramVariantForm,
  },
  { kind: "properties", path: ".", title: "Pre program, its content", form: PreProgramForm },
  {
    kind: "array",
    path: "pre.single",
    resource: "admin.program.preProgram",
    description:
      "Up to the sixth day, what was done comes back each day, unless its variant matches “Any day”",
    display: ["title", "variant"],
    form: PreProgramTaskForm,
  },
  {
    kind: "array",
    path: "pre.grouped",
    title: "Pre program, repeated",
    display: ["title", "variant"],
    template: newGroupedTask,
    form: groupedTaskForm,
  },
  { kind: "array", path: "notes", resource: "admin.program.notes" },
  {
    kind: "array",
    path: "stats",
    resource: "admin.tab.stats",
    display: ["title"],
    form: ProgramStatsForm,
  },
  {
    kind: "array",
    path: "days",
    resource: "admin.form.summaryProgram.days.title",
    display: ["Day :index"],
    template: { day: "day", id: "", image: "", activities: [] },
    form: ProgramDayForm,
  },
] satisfies readonly BuilderSection[];
