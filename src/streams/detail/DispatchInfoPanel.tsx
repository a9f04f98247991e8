import { FormattedMessage } from "react-intl";
import { AppContext } from "../../core/server/AppContext";
import { dayjs } from "../../core/support/dates";
import type { Dispatch } from "../../dispatch/record/Dispatch";

type Row = [id: string, label: string, value: unknown];

function rowsOf(dispatch: Dispatch): Row[] {
  const { displayName, authorName, createdAt, updatedAt } = dispatch;
  const owner = displayName === authorName ? undefined : displayName;
  const inFull = (time?: string | null) => time && dayjs(time).format("llll");
  return [
    ["author", "Authored by", authorName],
    ["user", "For user", dispatch.userId && owner],
    ["swimlane", "Swimlane", dispatch.swimlaneId && owner],
    ["date", "Date", dayjs(dispatch.when).format("ll")],
    ["created", "Created", inFull(createdAt)],
    ["updated", "Last updated", updatedAt !== createdAt && inFull(updatedAt)],
    ["security", "Security setting", dispatch.security],
    ["comments", "Comments", dispatch.comments?.length],
    ["attachments", "Attachments", dispatch.attachments?.length],
    ["program", "Program info", dispatch.programStatus],
    ["program-id", "Program id", dispatch.programId],
    ["service-id", "Service id", dispatch.serviceId],
    ["batch-id", "Batch id", dispatch.batchId],
    ["linked-id", "Linked id", dispatch.linkedId],
    ["user-title", "User title", dispatch.orgTitle],
    ["tracker", "Tracker", dispatch.trackerName],
    ["task", "Task state", dispatch.taskState],
    ["task-status", "Task status", dispatch.taskStatus],
    ["location", "User location", AppContext.isAdmin && dispatch.userLocationCountry],
  ];
}

/** What is known about a dispatch beside its content. */
export default function DispatchInfoPanel({ dispatch }: { dispatch: Dispatch }) {
  return (
    <>
      <dl className="dispatch-info">
        {rowsOf(dispatch)
          .filter(([, , value]) => value)
          .map(([id, label, value]) => (
            <div key={id}>
              <dt>
                <FormattedMessage id={`dispatch.info.${id}`} defaultMessage={label} />
              </dt>
              <dd dir="auto">{String(value)}</dd>
            </div>
          ))}
      </dl>
      <small className="text-muted selectable">{dispatch.id}</small>
    </>
  );
}
