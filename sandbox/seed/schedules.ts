/*
 * Makes two weekly schedules, one for a single member and one for the "movement" swimlane. An
 * inner helper fills in the common fields and turns each slot into an entry that points back to
 * its schedule.
 */
import type { Schedule } from "../graphql/scheduleOperations";
import { idOf } from "../ids";
import { dayHere } from "../queries/days";
import type { Org, Person } from "../records";
import { seedTime } from "./newRecord";

type Slot = [body: string, startTime: number, endTime: number, dayMask: number];

/** What a member does every week, and what the organisation asks of everybody in one of its swimlanes. */
export function seedSchedules(org: Org, member: Person): Schedule[] {
  const { swimlanes, trackers } = org.records;
  const today = dayHere();
  // Ids come from the schedule's name and the slot's body, so neither may occur twice. `fields` is
  // spread after the defaults and can replace them, but not the entries. The end is in the same
  // month a year later, on the 28th, a day that every month has: 2031-01-31 gives 2032-01-28.
  const schedule = (name: string, fields: Partial<Schedule>, slots: Slot[]): Schedule => {
    const id = idOf(`${org.id}/schedule/${name}`);
    return {
      ...{ id, name, orgId: org.id, status: "active", tz: "Europe/Berlin", startDate: today },
      endDate: `${Number(today.slice(0, 4)) + 1}${today.slice(4, 8)}28`,
      ...{ createdAt: seedTime, updatedAt: seedTime, ...fields },
      entries: slots.map(([body, startTime, endTime, dayMask]) => ({
        ...{ id: idOf(`${id}/${body}`), dispatchClusterId: id },
        ...{ body, startTime, endTime, dayMask },
      })),
    };
  };
  return [
    schedule("My week", { entityKind: "user", entityId: member.id }, [
      ["Run by the river", 420, 465, 0b0010101],
      ["Read in bed", 1290, 1320, 0b1000000],
    ]),
    schedule(
      "Moving together",
      {
        entityKind: "swimlane",
        entityId: swimlanes.find(({ handle }) => handle === "movement")?.id,
        trackerId: trackers.find(({ handle }) => handle === "workout")?.id,
        options: JSON.stringify({ taskState: "confirm", trackerData: null }),
      },
      [
        ["Stretch before the day begins", 390, 405, 0b0001001],
        ["Walk in the park", 1080, 1140, 0b0100000],
      ],
    ),
  ];
}
