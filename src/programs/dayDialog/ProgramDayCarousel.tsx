/*
 * Renders one section for each active program, with its heading and its tasks for the date. Plan,
 * day and entries of a program are gathered into one set of props that its four task lists share.
 * Presses travel back up through two callbacks, one for entries that exist and one for tasks to
 * start.
 */
import { FormattedMessage } from "react-intl";
import type { ProgramTaskItem, TaskContainer } from "../../core/programs/ProgramPlan";
import type { ProgramMeta } from "../../core/programs/programDays";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { say } from "../../locales/say";
import { type DispatchesBySource, dayOfProgram, planOf } from "../days/programDay";
import type { MemberProgram } from "../services/useProgramList";
import { ProgramTaskGroupList, ProgramTaskList } from "./TaskLines";

export type StartTask<Source> = (source: Source, item: ProgramTaskItem, day: TaskContainer) => void;

type ProgramDayCarouselProps = {
  programs: readonly MemberProgram[];
  metas: readonly ProgramMeta[];
  dispatches: DispatchesBySource;
  date: string;
  onDispatch: (dispatch: Dispatch) => void;
  onTask: StartTask<MemberProgram>;
};

/** The day of each program that runs or is about to start. */
export default function ProgramDayCarousel(props: ProgramDayCarouselProps) {
  const { programs, metas, dispatches, date, onDispatch, onTask } = props;
  return programs.map((program, index) => {
    // The metas are matched to the programs by position, so both lists must have the same order. A
    // program without a meta is skipped like an inactive one.
    const meta = metas[index];
    if (!meta?.active) return null;
    const { variants, program: rules } = planOf(program);
    // Day 1 reads the first entry of the plan's days. Tasks from before the start come along up to
    // day 6 and are empty from day 7 on.
    const { day, pre } = dayOfProgram(program, meta);
    const lines = {
      scope: {
        variants,
        dispatches: dispatches[program.id!],
        date,
        lockScope: rules?.lockFor ?? "everyone",
      },
      onDispatch,
      // Binds the program here, as the lines know only the item and its container, while starting
      // a task needs its source too.
      onTask: (item: ProgramTaskItem, container: TaskContainer) => onTask(program, item, container),
    };
    return (
      <section key={program.id}>
        <h2>
          <bdi>{program.baseName}</bdi>
        </h2>
        <h3>
          {meta.isPreprogram ? (
            <FormattedMessage id="programs.pre-program" defaultMessage="PRE-PROGRAM" />
          ) : (
            rules?.title?.replace("$day", () => String(meta.todayIs)) ||
            say("programs.day-number", "Day {day}", { day: meta.todayIs })
          )}
        </h3>
        {!meta.isPreprogram && day.singleTitle && (
          <p>
            <bdi>{day.singleTitle}</bdi>
          </p>
        )}
        <ProgramTaskList day={pre} hideIfDone={!meta.isPreprogram} {...lines} />
        <ProgramTaskGroupList day={pre} {...lines} />
        <ProgramTaskList day={day} {...lines} />
        <ProgramTaskGroupList day={day} {...lines} />
      </section>
    );
  });
}
