import { FormattedMessage } from "react-intl";
import type { ProgramMeta } from "../../core/programs/programDays";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { classNames } from "../../ui/layout/classNames";
import { dayOfProgram, planOf } from "../days/programDay";
import { groupedTasks, singleTasks } from "../days/programTasks";
import type { MemberProgram } from "../services/useProgramList";
import TaskMarks from "./TaskMarks";

type ProgramDayContentProps = {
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
  const beforeStart = <FormattedMessage id="programs.pre-program" defaultMessage="PRE-PROGRAM" />;
  return (
    <>
      <h2 className={classNames("program-card-title", (program.name?.length ?? 0) > longName && "is-long")}>
        <bdi>{(program.baseName ?? "").replaceAll(":", "\n")}</bdi>
      </h2>
      {meta.todayIs < 1 && (
        <p>
          <FormattedMessage
            id="programs.starts-soon"
            defaultMessage="{days, plural, one {STARTS TOMORROW} other {STARTS IN # DAYS}}"
            values={{ days: 1 - meta.todayIs }}
          />
        </p>
      )}
      <TaskMarks title={beforeStart} tasks={singleTasks(pre.single, scope)} hideDone={hideDone} />
      <TaskMarks title={beforeStart} tasks={groupedTasks(pre.grouped, scope)} hideDone={hideDone} />
      <TaskMarks
        title={<FormattedMessage id="programs.daily" defaultMessage="DAILY" />}
        tasks={singleTasks(day.single, scope)}
      />
      <TaskMarks
        title={<FormattedMessage id="programs.weekly" defaultMessage="WEEKLY" />}
        tasks={groupedTasks(day.grouped, scope)}
      />
    </>
  );
}
