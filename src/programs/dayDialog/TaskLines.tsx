/*
 * Draws the tasks of a day in two forms: single tasks as one pressable line each, and grouped
 * tasks as a row of circles with a button for more. Both derive tasks and marks from the scope,
 * and a press opens the entry of a mark if it has one and starts the task if not. A set outside
 * the components remembers which tasks were done, so that hidden lines stay hidden while entries
 * are loaded again.
 */
import { IconButton } from "@mui/material";
import { useIntl } from "react-intl";
import type { ProgramTaskItem, TaskContainer } from "../../core/programs/ProgramPlan";
import { ProgramStatus } from "../../core/programs/ProgramStatus";
import { signedOut } from "../../core/server/sessionEvents";
import { contentText } from "../../core/support/documents/sameContent";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import TaskCircle from "../../dispatch/tasks/TaskCircle";
import { pressable } from "../../ui/buttons/pressable";
import FaIcon from "../../ui/icons/FaIcon";
import { IconColorTable } from "../../ui/icons/IconColorTable";
import { classNames } from "../../ui/layout/classNames";
import {
  groupedTasks,
  isDone,
  type ProgramTask,
  shownCount,
  singleTasks,
  type TaskMark,
  type TaskScope,
} from "../days/programTasks";
import { lockText } from "./lockText";
import { trackerOf, useTaskTitles } from "./useTaskTitles";

type TaskLinesProps = {
  /** Holds the tasks and names the content that they play. */
  day: TaskContainer;
  scope: TaskScope;
  onDispatch: (dispatch: Dispatch) => void;
  onTask: (item: ProgramTaskItem, day: TaskContainer) => void;
  /**
   * Leaves out the tasks that are done, or that were when the entries were last known.
   */
  hideIfDone?: boolean;
};

/** What is to be done once that day, a line each. Another day has its own lines, as circles keep their first photo. */
export function ProgramTaskList({ day, scope, onDispatch, onTask, hideIfDone }: TaskLinesProps) {
  const titleOf = useTaskTitles(day);
  return singleTasks(day.single, scope)
    .filter((task) => !(hideIfDone && isOver(task, scope.date)))
    .map((task, index) => {
      const { item, variant } = task;
      // A single task has one line and is judged by its first mark, so there must be at least one.
      const mark = task.marks[0]!;
      // A locked line takes no presses, and shows when it opens in place of its subtitle.
      const isLocked = mark.status === ProgramStatus.Lock;
      const press = () => (mark.dispatch ? onDispatch(mark.dispatch) : onTask(item, day));
      return (
        <div key={`${scope.date} ${index}`} className="task-line" {...(!isLocked && pressable(press))}>
          <Circle task={task} title={titleOf(task)} mark={mark} />
          <div className={classNames("task-texts", isLocked && "is-locked")}>
            <strong>
              <bdi>{titleOf(task)}</bdi>
            </strong>
            <small>
              <bdi>{isLocked ? lockText(variant?.lock, scope.date) : item.subtitle}</bdi>
            </small>
          </div>
        </div>
      );
    });
}

/** What was done when somebody looked last. */
const over = new Set<string>();
// The set outlives every component, so without this the next member to sign in would miss tasks
// that somebody else had done.
signedOut.listen(() => over.clear());

/** After each task the entries are asked for anew. What is done doesn't come back for that moment, and move the rest. */
function isOver(task: ProgramTask, date: string): boolean {
  // Built from the content of the variant, so a plan that was loaded again still finds its tasks.
  // The date keeps what was done on one day from hiding the same task on another.
  const name = contentText([task.variant, date]);
  // A done task is remembered, and one whose marks are all known but not done is forgotten. If any
  // mark is unknown the set stays as it is, and the last answer holds.
  if (isDone(task)) over.add(name);
  else if (task.marks.every(({ status }) => status !== ProgramStatus.Unknown)) over.delete(name);
  return over.has(name);
}

/** What is to be done several times: a circle each time, and one to add more. */
export function ProgramTaskGroupList({ day, scope, onDispatch, onTask }: TaskLinesProps) {
  const { formatMessage } = useIntl();
  const titleOf = useTaskTitles(day);
  // The button for one more starts the task even if its circles already have entries, and is left
  // out as soon as one mark is locked.
  return groupedTasks(day.grouped, scope, shownCount).map((task, index) => (
    <div key={`${scope.date} ${index}`} className="task-group">
      <strong>
        <bdi>{titleOf(task)}</bdi>
      </strong>
      <div className="task-circles">
        {task.marks.map((mark, place) => (
          <Circle
            key={place}
            task={task}
            title={titleOf(task)}
            mark={mark}
            onClick={() => (mark.dispatch ? onDispatch(mark.dispatch) : onTask(task.item, day))}
          />
        ))}
        {task.marks.every(({ status }) => status !== ProgramStatus.Lock) && (
          <IconButton
            aria-label={formatMessage({ id: "task.add", defaultMessage: "Add one more" })}
            sx={{
              width: 40,
              height: 40,
              alignSelf: "center",
              bgcolor: "#fff",
              color: "#333",
              "&:hover": { bgcolor: "#eee" },
            }}
            onClick={() => onTask(task.item, day)}
          >
            <FaIcon icon="far fa-plus" />
          </IconButton>
        )}
      </div>
    </div>
  ));
}

type CircleProps = { task: ProgramTask; title?: string; mark: TaskMark; onClick?: () => void };

/**
 * Single lines pass no onClick, as the whole line takes the press. An empty icon on the item falls
 * through to that of the tracker, and without a tracker the table gets undefined.
 */
function Circle({ task, title, mark, onClick }: CircleProps) {
  const { item, variant, kind } = task;
  return (
    <TaskCircle
      status={mark.status}
      url={item.taskImage?.url}
      icon={item.taskIcon || IconColorTable.iconClass(trackerOf(variant)?.icon)}
      iconComplete={item.taskIconComplete}
      kind={kind}
      dispatch={mark.dispatch}
      label={title}
      onClick={onClick}
    />
  );
}
