import { roles } from "./queries/dispatchQuery";
import type { Dispatch, Org } from "./records";

type Appointment = Partial<Pick<Dispatch, "id" | "data" | "startTime" | "endTime">>;

const hasRoom = ({ data }: Appointment): boolean => Boolean(data && JSON.parse(data).video);

const dayBeside = (time: string, days: number) =>
  new Date(Date.parse(time) + days * 86_400_000).toISOString().slice(0, 10);

/** Whose calendars it stands in. */
export const peopleOf = ({ userId, actions }: Dispatch) => [
  userId,
  ...actions.filter(({ event }) => roles.includes(event)).map((action) => action.userId),
];

/**
 * Whether a video call would meet another appointment of one of its people. What a schedule planned is none. An
 * organisation's coach talks to one person at a time, too.
 */
export function isTaken(org: Org, wanted: Appointment, people: readonly unknown[]): boolean {
  const { id, startTime, endTime } = wanted;
  if (!startTime || !endTime || !hasRoom(wanted)) return false;
  // The same moment is on another day in Auckland.
  return org.dispatches
    .between(dayBeside(startTime, -1), dayBeside(endTime, 1))
    .some(
      (other) =>
        other.id !== id &&
        !other.serviceId &&
        other.startTime &&
        other.endTime &&
        other.startTime < endTime &&
        other.endTime > startTime &&
        (hasRoom(other) || peopleOf(other).some((person) => person && people.includes(person))),
    );
}
