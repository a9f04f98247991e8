import { randomUUID } from "node:crypto";
import { blankDispatch } from "./blankDispatch";
import { momentAt } from "./clocks";
import type { Schedule } from "./graphql/scheduleOperations";
import { dayIn, shiftDay } from "./queries/days";
import type { Dispatch, Org } from "./records";

/** Later days are filled in when the schedule is next changed. */
const daysAhead = 90;

type Request = { taskState?: string | null; trackerData?: string | null };

/**
 * What each of the schedule's dispatches is and asks for: a request for an entry of its tracker, or one with the values
 * of the schedule, once somebody has chosen which response these ask for.
 */
function contentOf({ options, trackerId = null }: Schedule): Partial<Dispatch> {
  const { taskState, trackerData }: Request = JSON.parse(options || "{}");
  if (trackerData && taskState !== undefined) return { trackerId, data: trackerData, taskState };
  return { taskTracker: trackerId, taskState: taskState ?? (trackerId ? "response" : null) };
}

/** Whom the dispatches are for, and nobody else; a schedule can be without anybody yet. */
function ownerOf({ entityKind, entityId }: Schedule): Partial<Dispatch> | undefined {
  if (!entityId) return undefined;
  return entityKind === "swimlane" ? { swimlaneId: entityId } : { userId: entityId, security: "private" };
}

/** Takes back what the schedule had planned. What lies behind stays, and so does what people have answered. */
function unplan(org: Org, { id }: Schedule): void {
  const now = new Date().toISOString();
  for (const dispatch of org.dispatches.between(now.slice(0, 10), undefined)) {
    const { serviceId, startTime, actions, comments } = dispatch;
    const isUntouched = actions.length + comments.length === 0;
    if (serviceId === id && isUntouched && startTime! > now) org.dispatches.remove(dispatch);
  }
}

/** Makes a dispatch for each of the schedule's entries on each of its days to come. */
export function plan(org: Org, schedule: Schedule, authorId: string): void {
  unplan(org, schedule);
  const owner = ownerOf(schedule);
  const { id, status, startDate, endDate, entries } = schedule;
  if (status !== "active" || !owner || !startDate || !endDate) return;
  const timezone = String(schedule.tz || "UTC");
  const now = new Date();
  const today = dayIn(timezone, now);
  const kept = new Set(
    org.dispatches
      .between(today, undefined)
      .flatMap(({ serviceId, batchId, when }) => (serviceId === id ? `${batchId} ${when}` : [])),
  );
  const [last] = [String(endDate), shiftDay(today, daysAhead, "day")].sort() as [string, string];
  const [, first] = [String(startDate), today].sort() as [string, string];
  for (let when = first; when <= last; when = shiftDay(when, 1, "day")) {
    const weekday = (new Date(`${when}T12:00Z`).getUTCDay() + 6) % 7;
    for (const { id: batchId, body = "", startTime = 0, endTime = startTime, dayMask = 0 } of entries) {
      const start = momentAt(timezone, when, startTime);
      if (!(dayMask & (1 << weekday)) || start <= now || kept.has(`${batchId} ${when}`)) continue;
      org.dispatches.add({
        ...blankDispatch(),
        ...contentOf(schedule),
        ...owner,
        ...{ id: randomUUID(), authorId, when, body, batchId, serviceId: id },
        ...{ startTime: start.toISOString(), endTime: momentAt(timezone, when, endTime).toISOString() },
        ...{ createdAt: now.toISOString(), updatedAt: now.toISOString() },
      });
    }
  }
}
