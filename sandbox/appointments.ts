import type { Dispatch, Org } from "./records";

type Appointment = Partial<Pick<Dispatch, "id" | "data" | "startTime" | "endTime">>;

function hasRoom({ data, startTime, endTime }: Appointment): boolean {
  return Boolean(startTime && endTime && data && JSON.parse(data).video);
}

const dayBeside = (time: string, days: number) =>
  new Date(Date.parse(time) + days * 86_400_000).toISOString().slice(0, 10);

/** An organisation's coach talks to one person at a time: whether somebody else has a video call then. */
export function isTaken(org: Org, wanted: Appointment): boolean {
  const { id, startTime, endTime } = wanted;
  if (!hasRoom(wanted)) return false;
  // The same moment is on another day in Auckland.
  return org.dispatches
    .between(dayBeside(startTime!, -1), dayBeside(endTime!, 1))
    .some(
      (other) =>
        other.id !== id && hasRoom(other) && other.startTime! < endTime! && other.endTime! > startTime!,
    );
}
