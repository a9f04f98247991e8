/*
 * Renders a section for each series with the tasks whose turn it is on the date, along with its
 * pinned entry and its number. Presses are handed up together with the series they belong to, as
 * the carousel does for programs.
 */
import { FormattedMessage } from "react-intl";
import type { ProgramTaskItem, TaskContainer } from "../../core/programs/ProgramPlan";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import PinnedDispatchOfDay from "../../streams/calendar/PinnedDispatchOfDay";
import { type DispatchesBySource, planOf, type SeriesKindWithPlan } from "../days/programDay";
import { getDocumentForMaintenance } from "../days/seriesDay";
import type { StartTask } from "./ProgramDayCarousel";
import { ProgramTaskGroupList, ProgramTaskList } from "./TaskLines";

type SeriesDayViewProps = {
  system: readonly SeriesKindWithPlan[];
  dispatches: DispatchesBySource;
  date: string;
  onDispatch: (dispatch: Dispatch) => void;
  onTask: StartTask<SeriesKindWithPlan>;
};

/** The day's turn in each series, for days without a program. */
export default function SeriesDayView({ system, dispatches, date, onDispatch, onTask }: SeriesDayViewProps) {
  return system.map((kind) => {
    const { days, variants, options } = planOf(kind);
    // Counts from 0, so index 0 takes the first of the days and is shown as Series 1.
    const [index] = getDocumentForMaintenance(options?.mode, date);
    // An index without a day gives an empty one, and the section then still shows the name and
    // number of its series.
    const day = days?.[index] ?? {};
    const scope = { variants, dispatches: dispatches[kind.id!], date };
    const actions = {
      onDispatch,
      onTask: (item: ProgramTaskItem, container: TaskContainer) => onTask(kind, item, container),
    };
    // The two lists pass different exceptions: single tasks disregard locks and grouped tasks
    // disregard masks, so their scopes can't be merged into one.
    return (
      <section key={kind.id}>
        <h2>
          <bdi>{kind.name}</bdi>
        </h2>
        {day.title && (
          <h3>
            <bdi>{day.title}</bdi>
          </h3>
        )}
        <ProgramTaskList day={day} scope={{ ...scope, ignore: ["locks"] }} {...actions} />
        <ProgramTaskGroupList day={day} scope={{ ...scope, ignore: ["masks"] }} {...actions} />
        <PinnedDispatchOfDay click config={options?.dispatch} date={date} />
        <small className="series-number">
          <FormattedMessage
            id="programs.series-number"
            defaultMessage="Series {number}"
            values={{ number: index + 1 }}
          />
        </small>
      </section>
    );
  });
}
