import { randomUUID } from "node:crypto";
import type { Caller } from "./graphql/Caller";
import type { Schedule } from "./graphql/scheduleOperations";
import { idOf } from "./ids";
import { plan } from "./plannedDispatches";
import { shiftDay } from "./queries/days";

type Slot = [body: string, startTime: number, endTime: number, dayMask: number];

const everyDay = 0b1111111;
const slots: Record<string, Slot[]> = {
  sleep: [["Screens off, lights down", 1290, 1320, everyDay]],
  food: [["Cook something with vegetables", 1080, 1125, 0b0010101]],
  movement: [["Half an hour outside", 1050, 1080, 0b0101010]],
};

/** What the demo's script for members does: their plan for some weeks, in place of the one before. */
export function planWeeks(caller: Caller, { weeks, focus = "" }: { weeks?: unknown; focus?: string }) {
  const { org, person, platform, today } = caller;
  const id = idOf(`${org.id}/${person.id}/planned-weeks`);
  const now = new Date().toISOString();
  const schedule: Schedule = {
    ...{
      id,
      orgId: org.id,
      name: "Planned weeks",
      status: "active",
      entityKind: "user",
      entityId: person.id,
    },
    ...{
      tz: person.timezone || "UTC",
      startDate: today,
      endDate: shiftDay(today, 7 * (Number(weeks) || 4), "day"),
    },
    ...{ createdAt: now, updatedAt: now },
    entries: (slots[focus] ?? slots.sleep!).map(([body, startTime, endTime, dayMask]) => ({
      ...{ id: randomUUID(), dispatchClusterId: id },
      ...{ body, startTime, endTime, dayMask },
    })),
  };
  platform.schedules.set(id, schedule);
  plan(org, schedule, person.id);
  platform.touch(org, "dispatch");
}
