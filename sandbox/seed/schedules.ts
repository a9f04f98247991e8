import type { Schedule } from "../graphql/scheduleOperations";
import { idOf } from "../ids";
import { dayIn } from "../queries/days";
import type { Org, Person } from "../records";

/** What a member does every week. */
export function seedSchedule({ id: orgId }: Org, { id: userId, createdAt }: Person): Schedule {
  const id = idOf(`${userId}/schedule`);
  const today = dayIn("Europe/Berlin");
  const entry = (body: string, startTime: number, endTime: number, dayMask: number) => ({
    ...{ id: idOf(`${id}/${body}`), dispatchClusterId: id },
    ...{ body, startTime, endTime, dayMask },
  });
  return {
    ...{ id, orgId, userId, createdAt, updatedAt: createdAt },
    name: "My week",
    status: "active",
    tz: "Europe/Berlin",
    startDate: today,
    endDate: `${Number(today.slice(0, 4)) + 1}${today.slice(4, 8)}28`,
    entries: [entry("Run by the river", 420, 465, 0b0010101), entry("Read in bed", 1290, 1320, 127)],
  };
}
