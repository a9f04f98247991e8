import type { Dispatch, Org } from "./records";

type Appointment = Partial<Pick<Dispatch, "data" | "startTime" | "endTime" | "when">>;

function hasRoom({ data, startTime, endTime }: Appointment): boolean {
  return Boolean(startTime && endTime && data && JSON.parse(data).video);
}

/** An organisation's coach talks to one person at a time: whether somebody else has a video call then. */
export function isTaken(org: Org, wanted: Appointment): boolean {
  const { startTime, endTime, when } = wanted;
  if (!hasRoom(wanted)) return false;
  return org.dispatches
    .between(when, when)
    .some((other) => hasRoom(other) && other.startTime! < endTime! && other.endTime! > startTime!);
}
