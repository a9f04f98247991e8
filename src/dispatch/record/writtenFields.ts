import { Dispatch, type DispatchTransport } from "./Dispatch";
import { onLocalDay } from "./localDay";

const names = [
  "userId",
  "swimlaneId",
  "when",
  "trackerId",
  "linkedId",
  "body",
  "blocks",
  "data",
  "taskState",
  "taskTracker",
  "startTime",
  "endTime",
  "security",
  "attachments",
] as const;

export type WrittenFields = Pick<DispatchTransport, (typeof names)[number]>;

/** What people write of a dispatch, in the form in which it is sent: so two versions can be compared. */
export function writtenFields(dispatch: Partial<Dispatch> | DispatchTransport): WrittenFields {
  const transport = Dispatch.toTransport(onLocalDay(dispatch));
  return Object.fromEntries(names.map((name) => [name, transport[name]]));
}

/** The same as the server has them, with the day and the times of its own. */
export function storedFields(dispatch: Dispatch): WrittenFields {
  const fields: WrittenFields = Object.fromEntries(names.map((name) => [name, dispatch[name]]));
  return { ...fields, attachments: dispatch.attachments?.flatMap(({ id }) => id ?? []) };
}
