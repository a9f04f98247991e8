import { AppContext } from "../../core/server/AppContext";
import { dayjs } from "../../core/support/dates/dates";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { say } from "../../locales/say";

type Row = [label: string, value: unknown];

function rowsOf(dispatch: Dispatch): Row[] {
  const { displayName, authorName, createdAt, updatedAt } = dispatch;
  const owner = displayName === authorName ? undefined : displayName;
  const inFull = (time?: string | null) => time && dayjs(time).format("llll");
  return [
    [say("dispatch.info.author", "Authored by"), authorName],
    [say("dispatch.info.user", "For user"), dispatch.userId && owner],
    [say("dispatch.info.swimlane", "Swimlane"), dispatch.swimlaneId && owner],
    [say("dispatch.info.date", "Date"), dayjs(dispatch.when).format("ll")],
    [say("dispatch.info.created", "Created"), inFull(createdAt)],
    [say("dispatch.info.updated", "Last updated"), updatedAt !== createdAt && inFull(updatedAt)],
    [say("dispatch.info.security", "Security setting"), dispatch.security],
    [say("dispatch.info.comments", "Comments"), dispatch.comments?.length],
    [say("dispatch.info.attachments", "Attachments"), dispatch.attachments?.length],
    [say("dispatch.info.program", "Program info"), dispatch.programStatus],
    [say("dispatch.info.program-id", "Program id"), dispatch.programId],
    [say("dispatch.info.service-id", "Service id"), dispatch.serviceId],
    [say("dispatch.info.batch-id", "Batch id"), dispatch.batchId],
    [say("dispatch.info.linked-id", "Linked id"), dispatch.linkedId],
    [say("dispatch.info.user-title", "User title"), dispatch.orgTitle],
    [say("dispatch.info.tracker", "Tracker"), dispatch.trackerName],
    [say("dispatch.info.task", "Task state"), dispatch.taskState],
    [say("dispatch.info.task-status", "Task status"), dispatch.taskStatus],
    [say("dispatch.info.location", "User location"), AppContext.isAdmin && dispatch.userLocationCountry],
  ];
}

/** What is known about a dispatch beside its content. */
export default function DispatchInfoPanel({ dispatch }: { dispatch: Dispatch }) {
  return (
    <>
      <dl className="dispatch-info">
        {rowsOf(dispatch)
          .filter(([, value]) => value)
          .map(([label, value]) => (
            <div key={label}>
              <dt>{label}</dt>
              <dd dir="auto">{String(value)}</dd>
            </div>
          ))}
      </dl>
      <small className="text-muted selectable">{dispatch.id}</small>
    </>
  );
}
