import type { ProgramBaseDocument, ProgramDayEntry, TaskContainer } from "../../core/programs/ProgramPlan";
import type { ProgramMeta } from "../../core/programs/programDays";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import type { MemberProgram } from "../services/useProgramList";

/** The last day on which tasks from before the start are still listed. */
const preProgramGradePeriod = 6;

/** By the id of a program or of a series kind; missing while they aren't known. */
export type DispatchesBySource = Readonly<Record<string, readonly Dispatch[] | undefined>>;

/** A kind of program that runs on every day, for everybody. */
export type SeriesKindWithPlan = { id?: string | null; name?: string | null; jsonBase?: unknown };

export const planOf = (program: { jsonBase?: unknown } | undefined): ProgramBaseDocument =>
  (program?.jsonBase as ProgramBaseDocument | undefined) ?? {};

/** What a program asks for on a date: that of the day itself, and that of the time before the start. */
export function dayOfProgram(
  program: MemberProgram,
  { todayIs }: ProgramMeta,
): { day: ProgramDayEntry; pre: TaskContainer } {
  const { days, pre } = planOf(program);
  return { day: days?.[todayIs - 1] ?? {}, pre: todayIs <= preProgramGradePeriod ? (pre ?? {}) : {} };
}
