import {
  anything,
  filledText,
  listOf,
  mapOf,
  number,
  oneOf,
  record,
  type Shape,
  text,
} from "../support/documents/documentShape";
import { Log } from "../support/Log";
import type {
  ProgramBaseDocument,
  ProgramDayEntry,
  ProgramStatRow,
  ProgramTaskItem,
  ProgramVariant,
  SeriesMode,
  TaskContainer,
} from "./ProgramPlan";

const texts = listOf(text);
const picture = record<{ url?: string }>({ url: text });
const series = { query: filledText, count: number, hash: text };

const variant = record<ProgramVariant>(
  {
    handle: text,
    title: text,
    description: text,
    kind: oneOf("task", "information"),
    rule: text,
    filter: (value, place) => (Array.isArray(value) ? texts(value, place) : text(value, place)),
    dateMatch: text,
    lock: text,
    action: text,
    tracker: text,
    values: anything as Shape<Record<string, unknown>>,
    actionId: text,
    maintenance: record<NonNullable<ProgramVariant["maintenance"]>>({
      ...series,
      digits: number,
      handleBase: text,
      id: text,
    }),
    useDate: text,
  },
  "rule",
);

const tasks = listOf(
  record<ProgramTaskItem>({
    variant: text,
    title: text,
    subtitle: text,
    taskImage: picture,
    taskIcon: text,
    taskIconComplete: text,
    count: number,
    cronMask: text,
  }),
);
const container = { id: text, single: tasks, grouped: tasks };
const day = record<ProgramDayEntry>({
  ...container,
  title: text,
  singleTitle: filledText,
  groupTitle: filledText,
  cardImage: picture,
  gradientStart: text,
  gradientEnd: text,
});

/** A day that can't be read stays an empty one: those after it keep their dates. */
const days: Shape<(ProgramDayEntry | null)[]> = (value, place) =>
  Array.isArray(value)
    ? value.map((each, index) => day(each, `${place}[${index}]`) ?? null)
    : listOf(day)(value, place);

const plan = record<ProgramBaseDocument>({
  days,
  pre: record<TaskContainer>(container),
  variants: listOf(variant),
  program: record<NonNullable<ProgramBaseDocument["program"]>>({
    title: text,
    lock: text,
    lockFor: text,
    dashboard: mapOf(text),
  }),
  options: record<NonNullable<ProgramBaseDocument["options"]>>({
    mode: record<SeriesMode>(series),
    cards: record({ format: filledText, path: text }),
    dispatch: record({ query: text, period: text }),
  }),
  stats: listOf(
    record<ProgramStatRow>({
      icon: text,
      title: text,
      trackers: texts,
      tracker: text,
      format: text,
      progress: text,
      expression: text,
    }),
  ),
  dataSources: listOf(record({ id: text, query: text })),
});

/** The plan that an org wrote for a program, as its readers can use it: a mistake costs its own place. */
export function readProgramPlan(
  json: string | null | undefined,
  name: string,
): ProgramBaseDocument | undefined {
  if (!json) return undefined;
  try {
    return plan(JSON.parse(json), name);
  } catch (error) {
    Log.error(`${name} is unreadable: ${(error as Error).message}`);
    return undefined;
  }
}
