import type { ReactNode } from "react";
import { ContentKind } from "../../core/programs/ContentKind";
import { ProgramStatus } from "../../core/programs/ProgramStatus";
import { say } from "../../locales/say";
import FaIcon from "../../ui/icons/FaIcon";
import { classNames } from "../../ui/layout/classNames";
import type { ProgramTask } from "../days/programTasks";

type TaskMarksProps = { title: ReactNode; tasks: readonly ProgramTask[]; hideDone?: boolean };

/** A row of a day card: what is to be done, a mark each. */
export default function TaskMarks({ title, tasks, hideDone }: TaskMarksProps) {
  const marks = tasks.flatMap(({ kind, marks }) =>
    marks
      .filter(({ status }) => !(hideDone && status === ProgramStatus.Complete))
      .map(({ status }) => ({ kind, status })),
  );
  if (marks.length === 0) return null;
  return (
    <div className="program-row">
      <small>{title}</small>
      <div role="img" aria-label={say("tasks.done-of", "{done} of {count} done", countDone(marks))}>
        {marks.map(({ kind, status }, index) => (
          <ProgramTaskMark key={index} kind={kind} task={status} />
        ))}
      </div>
    </div>
  );
}

const countDone = (marks: readonly { kind: ContentKind; status: ProgramStatus }[]) => {
  const due = marks.filter(({ kind }) => kind !== ContentKind.Information);
  const isKnown = due.every(({ status }) => status !== ProgramStatus.Unknown);
  const done = due.filter(({ status }) => status === ProgramStatus.Complete).length;
  return { count: due.length, done: isKnown ? done : "?" };
};

const icons: Partial<Record<ProgramStatus, string>> = {
  complete: "fas fa-check-circle",
  partial: "fas fa-adjust fa-rotate-270",
  unknown: "far fa-question-circle",
};

function ProgramTaskMark({ task, kind }: { task: ProgramStatus; kind: ContentKind }) {
  if (kind === ContentKind.Information) return null;
  return (
    <FaIcon
      icon={icons[task] ?? "far fa-circle"}
      className={classNames("program-mark", task === ProgramStatus.Lock && "is-locked")}
    />
  );
}
