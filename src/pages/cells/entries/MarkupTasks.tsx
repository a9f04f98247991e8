import { machineFormat } from "../../../core/support/dates/dates";
import type { Dispatch } from "../../../dispatch/record/Dispatch";
import type { DispatchDisplayAction } from "../../../streams/cards/DispatchDisplayAction";
import { DispatchDialogs, DispatchEditor } from "../../../ui/embedded";
import FaIcon from "../../../ui/icons/FaIcon";
import { useLastingDialog } from "../../../ui/layout/thrownPage";
import { usePage } from "../../host/usePage";
import CellCard from "../CellCard";
import type { CellProps } from "../CellProps";
import { ScheduleMatcher } from "../schedule/ScheduleMatcher";
import WhenAnswered from "../series/WhenAnswered";
import { useOffersEntry } from "../useOffersEntry";
import { type TaskLine, taskState } from "./taskState";
import "./entries.css";

type TasksSettings = { connect?: { source?: string }; tasks?: TaskLine[] };
type Opened = { task: TaskLine; dispatch?: Dispatch; action?: DispatchDisplayAction };

const isNew = ({ dispatch }: Opened) => !dispatch;

const none: readonly Dispatch[] = [];
const icons = { new: "fal fa-square", active: "fal fa-minus-square", complete: "fal fa-check-square" };

/** What is to be done on the page's day. Each line ticks itself off by what was written. */
export default function MarkupTasks({ cell, date }: CellProps<TasksSettings>) {
  const dispatches = usePage(({ data }) => data[cell.connect?.source ?? ""]?.ls ?? none);
  const [opened, setOpened] = useLastingDialog<Opened>(`task ${date && machineFormat(date)}`, isNew);
  const close = () => setOpened(undefined);
  return (
    <CellCard cell={cell}>
      <WhenAnswered connect={[cell.connect]}>
        {(cell.tasks ?? []).map((task, index) => {
          const matches = ScheduleMatcher.findMatchingFromList(dispatches, task.filter, date);
          return <TaskButton key={index} task={task} matches={matches} onOpen={setOpened} />;
        })}
      </WhenAnswered>
      {opened && !opened.dispatch && (
        <DispatchEditor
          open
          opts={{
            date: date && machineFormat(date),
            tracker: opened.task.tracker,
            data: { ...opened.task.merge },
          }}
          close={close}
        />
      )}
      {opened?.dispatch && (
        <DispatchDialogs
          dispatchId={opened.dispatch.id}
          dispatch={opened.dispatch}
          action={opened.action}
          onClose={close}
        />
      )}
    </CellCard>
  );
}

type TaskButtonProps = { task: TaskLine; matches: readonly Dispatch[]; onOpen: (opened: Opened) => void };

function TaskButton({ task, matches, onOpen }: TaskButtonProps) {
  const isOffered = useOffersEntry(task.tracker);
  const state = taskState(task, matches);
  const own = { new: task.iconNew, active: task.iconActive, complete: task.iconComplete }[state];
  const action = (task.action ?? "add") as DispatchDisplayAction | "add";
  const next = action === "add" || !matches[0] ? { task } : { task, dispatch: matches[0], action };
  return (
    <button
      type="button"
      className="plain-button task-entry"
      aria-pressed={state === "complete"}
      disabled={!isOffered && isNew(next)}
      onClick={() => onOpen(next)}
    >
      <FaIcon icon={own || icons[state]} className="fa-fw" />
      <bdi>{task.title}</bdi>
      {task.mode !== "singleton" && task.action === "add" && matches.length > 0 && ` (${matches.length})`}
    </button>
  );
}
