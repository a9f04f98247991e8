import type {
  ProgramBaseDocument,
  ProgramDayEntry,
  ProgramStatRow,
  ProgramTaskItem,
  ProgramVariant,
  TaskContainer,
} from "../../../core/programs/ProgramPlan";
import type { CatalogRule } from "../../../programs/tickets/catalogRule";
import type { FormReads, Read } from "./FormReads";

const variant: Read<ProgramVariant> = {
  handle: true,
  description: true,
  kind: true,
  rule: true,
  filter: true,
  dateMatch: true,
  lock: true,
  action: true,
  tracker: true,
  values: true,
  actionId: true,
  maintenance: true,
  useDate: true,
  title: "no screen shows it",
};

const day: Read<ProgramDayEntry> = {
  id: true,
  title: true,
  single: true,
  grouped: true,
  singleTitle: true,
  groupTitle: true,
  cardImage: true,
  gradientStart: true,
  gradientEnd: true,
};

const task: Read<ProgramTaskItem> = {
  variant: true,
  title: true,
  subtitle: true,
  taskImage: true,
  taskIcon: true,
  taskIconComplete: true,
  count: true,
  cronMask: true,
};

const pre: Read<TaskContainer> = { id: true, single: "a list of its own", grouped: "a list of its own" };

const grouped: Read<ProgramTaskItem> = { ...task, subtitle: "of single tasks" };
const single: Read<ProgramTaskItem> = {
  ...task,
  taskImage: "only marks are shown",
  count: "of repeated tasks",
  cronMask: "of repeated tasks",
};

const stat: Read<ProgramStatRow> = {
  icon: true,
  title: true,
  trackers: true,
  tracker: true,
  format: true,
  progress: true,
  expression: true,
};

const program: Read<NonNullable<ProgramBaseDocument["program"]>> = {
  title: true,
  lock: true,
  lockFor: true,
  dashboard: true,
};

const series: Read<NonNullable<ProgramBaseDocument["options"]>> = { mode: true, cards: true, dispatch: true };

const rule: Read<CatalogRule> = {
  name: true,
  rule: true,
  show: true,
  dates: true,
  join: true,
  text: true,
  noUpcoming: true,
};

export const programReads: readonly FormReads[] = [
  {
    of: "a program's tasks",
    list: "programKinds",
    path: "variants",
    read: variant,
    // Tells admins what a task is about: a program's first question is asked for all of its tasks.
    unread: ["dataSource"],
  },
  { of: "a program's day", list: "programKinds", path: "days", read: day, unread: ["cardColor"] },
  { of: "a day's tasks", list: "programKinds", path: "days", within: ["single", "grouped"], read: task },
  { of: "the content before a program", list: "programKinds", path: ".", below: "pre.", read: pre },
  { of: "the tasks before a program", list: "programKinds", path: "pre.single", read: single },
  { of: "its repeated tasks", list: "programKinds", path: "pre.grouped", read: grouped },
  { of: "a program's questions", list: "programKinds", path: "dataSources", read: { id: true, query: true } },
  { of: "a program's numbers", list: "programKinds", path: "stats", read: stat },
  {
    of: "a program",
    list: "programKinds",
    path: "program",
    read: program,
    unread: ["marker", "markupMarker"],
  },
  { of: "a daily series", list: "programKinds", path: "options", read: series },
  { of: "the catalogue", list: "programCatalog", path: "rules", read: rule },
];
