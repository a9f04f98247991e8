import { ContentKind } from "../../core/programs/ContentKind";
import { type ProgramBaseDocument, variantFromHandle } from "../../core/programs/ProgramPlan";
import { calcDate, type ProcessedProgram, type ProgramDates } from "../../core/programs/programDays";
import { type Dayjs, dayjs, machineFormat } from "../../core/support/dates/dates";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { resultListFromDispatchList } from "../../dispatch/tasks/taskCompletion";
import { RuleEngine } from "../../expressions/conditions/RuleEngine";

/** What a program day asked for, and what was done of it. */
type ProgramDayTally = { count: number; completed: number; ls: Dispatch[]; date: Dayjs; day: string };

/** The tallies of the days after `date`. */
export function buildListForPeriod(
  program: ProcessedProgram<ProgramDates>,
  dispatches: readonly Dispatch[],
  date: Dayjs,
  days = 7,
): ProgramDayTally[] {
  const start = dayjs(program.startDate).startOf("day");
  const passed = calcDate(start, date) - 1;
  const plan = (program.jsonBase as ProgramBaseDocument | undefined)?.days ?? [];
  return Array.from({ length: days }, (_, index) => {
    const position = passed + 1 + index;
    const day = start.add(position, "day");
    const variants = (plan[position]?.single ?? []).map((item) => variantFromHandle(program, item?.variant));
    const tasks = variants.filter(
      (variant) =>
        variant?.kind !== ContentKind.Information &&
        RuleEngine.run(variant?.rule, { date: machineFormat(date) }),
    );
    const done = tasks.map((variant) => resultListFromDispatchList(variant, dispatches, day));
    const completed = done.filter((entries) => entries.length > 0).length;
    return { count: tasks.length, completed, ls: done.flat(), date: day, day: machineFormat(day) };
  });
}
