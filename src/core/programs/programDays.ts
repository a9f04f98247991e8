import { type Dayjs, dayjs, machineFormat } from "../support/dates/dates";
import { readProgramPlan } from "./readProgramPlan";

type DateLike = Dayjs | Date | string | number;

/** What the day arithmetic reads of an enrolment, whichever query listed it. */
export type ProgramDates = {
  id?: string | null;
  /** Day 1 of the program, "YYYY-MM-DD". */
  startDate?: string | null;
  /** Number of program days. */
  duration?: number | null;
  priority?: number | null;
  baseDocument?: string | null;
};

/** Where a date lies in a program. */
export type ProgramMeta = {
  /** 1 on the start date, 0 on the day before; may exceed the duration. */
  todayIs: number;
  /** `todayIs` up to the last program day; absent before the start. */
  programDay?: number;
  /** Whether the date is a program day or one of the five days before the start. */
  active: boolean;
  isPreprogram: boolean;
  /** True from the last day on. */
  isCompleted: boolean;
  future: boolean;
  date: string;
  id?: string | null;
};

export type ProcessedProgram<Program> = Program & { meta: ProgramMeta; jsonBase?: unknown };

const firstPreprogramDay = -4;
const lowestPriority = 10000;

/** The day number of a date in a program that starts on `start`: 1 on the start date itself. */
export function calcDate(start: DateLike, date: DateLike = new Date()): number {
  return calendarDay(date) - calendarDay(start) + 1;
}

/** Weeks as the console counts them: days 1 to 3 are week 1, days 4 to 10 week 2. */
export const calcWeek = (start: DateLike, date: DateLike = new Date()): number =>
  Math.round(calcDate(start, date) / 7) + 1;

/** Weeks as members count them: days 1 to 7 are week 1. Outside the program there is none. */
export function weekFromDate(program: ProgramDates, date: DateLike): number | undefined {
  const day = calcDate(program.startDate ?? Number.NaN, date);
  return day >= 1 && day <= (program.duration ?? 0) ? Math.ceil(day / 7) : undefined;
}

export function calcMetaData(program: ProgramDates, date: DateLike = new Date()): ProgramMeta {
  const duration = program.duration ?? 0;
  const todayIs = calcDate(program.startDate ?? Number.NaN, date);
  const programDay = todayIs >= 1 ? Math.min(todayIs, duration) : undefined;
  const active = todayIs >= firstPreprogramDay && todayIs <= duration;
  return {
    todayIs,
    programDay,
    active,
    isPreprogram: active && todayIs < 1,
    isCompleted: programDay === duration,
    future: calendarDay(date) > calendarDay(new Date()),
    date: machineFormat(date),
    id: program.id,
  };
}

/** The programs that run on a date ("YYYY-MM-DD"); with the lead also those that start within five days. */
export function activeForDate<Program extends ProgramDates>(
  programs: readonly Program[] | null | undefined,
  withLead: boolean,
  date: string | null | undefined,
): Program[] {
  if (!programs || !date) return [];
  return programs.filter(({ startDate, duration }) => {
    const day = calcDate(startDate ?? Number.NaN, date);
    return day >= (withLead ? firstPreprogramDay : 1) && day <= (duration ?? 0);
  });
}

/** Whether one of the programs has begun and runs. */
export const isActive = (metas: readonly ProgramMeta[]): boolean =>
  metas.some(({ active, isPreprogram }) => active && !isPreprogram);

/** The programs with today's position and their day plan, the most important first. */
export function processList<Program extends ProgramDates>(
  programs: readonly Program[],
): ProcessedProgram<Program>[] {
  return programs
    .map((program) => ({ ...program, meta: calcMetaData(program), jsonBase: dayPlan(program) }))
    .sort((a, b) => (a.priority ?? lowestPriority) - (b.priority ?? lowestPriority));
}

/** Those of the programs that are active today. */
export function getActive<Program extends ProgramDates>(
  programs: readonly Program[],
): ProcessedProgram<Program>[] {
  return processList(programs.filter((program) => calcMetaData(program).active));
}

const dayPlans = new WeakMap<ProgramDates, unknown>();

/** Plans are large and asked for at every drawing, so each record's is read once. */
function dayPlan(program: ProgramDates): unknown {
  if (!dayPlans.has(program)) {
    dayPlans.set(program, readProgramPlan(program.baseDocument, `The plan of program ${program.id}`));
  }
  return dayPlans.get(program);
}

/** Days counted by the calendar, so that a change of the clocks neither adds nor loses one. */
function calendarDay(date: DateLike): number {
  const day = dayjs(date);
  return Date.UTC(day.year(), day.month(), day.date()) / 86_400_000;
}
