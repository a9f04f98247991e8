import type { ProgramMeta } from "../../core/programs/programDays";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { classNames } from "../../ui/components/classNames";
import { dayOfProgram, planOf } from "../days/programDay";
import { groupedTasks, singleTasks } from "../days/programTasks";
import type { MemberProgram } from "../services/useProgramList";
import TaskMarks from "./TaskMarks";

export type ProgramDayContentProps = {
  program: MemberProgram;
  meta: ProgramMeta;
  date: string;
  dispatches?: readonly Dispatch[];
};

const longName = 12;

export default function ProgramDayContent({ program, meta, date, dispatches }: ProgramDayContentProps) {
  const { variants, program: rules } = planOf(program);
  const { day, pre } = dayOfProgram(program, meta);
  const scope = { variants, dispatches, date, lockScope: rules?.lockFor ?? "everyone" };
  const hideDone = !meta.isPreprogram;
  return (
    <>
      <h2 className={classNames("program-card-title", (program.name?.length ?? 0) > longName && "is-long")}>
        {(program.baseName ?? "").replaceAll(":", "\n")}
      </h2>
      {meta.todayIs < 1 && <p>{startsIn(meta.todayIs)}</p>}
      <TaskMarks title="PRE-PROGRAM" tasks={singleTasks(pre.single, scope)} hideDone={hideDone} />
      <TaskMarks title="PRE-PROGRAM" tasks={groupedTasks(pre.grouped, scope)} hideDone={hideDone} />
      <TaskMarks title="DAILY" tasks={singleTasks(day.single, scope)} />
      <TaskMarks title="WEEKLY" tasks={groupedTasks(day.grouped, scope)} />
    </>
  );
}

/** `todayIs` is 0 on the day before the start. */
export function startsIn(todayIs: number): string {
  const days = 1 - todayIs;
  return days === 1 ? "STARTS TOMORROW" : `STARTS IN ${days} DAYS`;
}
