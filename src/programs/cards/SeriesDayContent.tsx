import { FormattedMessage } from "react-intl";
import { ProgramStatus } from "../../core/programs/ProgramStatus";
import { dayjs } from "../../core/support/dates/dates";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import PinnedDispatchOfDay from "../../streams/calendar/PinnedDispatchOfDay";
import { isToday } from "../../ui/dates/dateSteps";
import { planOf, type SeriesKindWithPlan } from "../days/programDay";
import { groupedTasks, type ProgramTask, singleTasks } from "../days/programTasks";
import TaskMarks from "./TaskMarks";

type SeriesDayContentProps = {
  kind: SeriesKindWithPlan;
  date: string;
  dispatches?: readonly Dispatch[];
};

/** What a series offers on a day without a program. Of other days than today only what was done is shown. */
export default function SeriesDayContent({ kind, date, dispatches }: SeriesDayContentProps) {
  const { days, variants, options } = planOf(kind);
  const day = days?.[0] ?? {};
  const scope = { variants, dispatches, date, ignore: ["locks", "rules", "masks"] as const };
  const shown = isToday(dayjs(date)) ? (tasks: ProgramTask[]) => tasks : onlyDone;
  return (
    <>
      <h2 className="program-card-title">
        <bdi>{kind.name?.toUpperCase()}</bdi>
      </h2>
      <TaskMarks
        title={day.singleTitle ?? <FormattedMessage id="programs.daily" defaultMessage="DAILY" />}
        tasks={shown(singleTasks(day.single, scope))}
      />
      <TaskMarks
        title={day.groupTitle ?? <FormattedMessage id="programs.week" defaultMessage="WEEK" />}
        tasks={shown(groupedTasks(day.grouped, scope))}
      />
      <PinnedDispatchOfDay singleLine config={options?.dispatch} date={date} />
    </>
  );
}

const onlyDone = (tasks: ProgramTask[]): ProgramTask[] =>
  tasks.map((task) => ({
    ...task,
    marks: task.marks.filter(({ status }) => status === ProgramStatus.Complete),
  }));
