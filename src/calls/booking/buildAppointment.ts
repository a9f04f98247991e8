import { AppContext } from "../../core/server/AppContext";
import { type Dayjs, machineFormat } from "../../core/support/dates/dates";
import { TimeRanges } from "../../core/support/dates/TimeRanges";
import { mergeDeep } from "../../core/support/documents/mergeDeep";
import { writePath } from "../../core/support/documents/paths";
import type { EntryAddress, ReadyAddress } from "../../dispatch/address/entryAddress";
import { addressUnder, optionsOf, ownEntryOf } from "../../dispatch/address/newAddress";
import { loadTracker } from "../../dispatch/loadTracker";
import type { DispatchTransport } from "../../dispatch/record/Dispatch";
import { DispatchSecurity } from "../../dispatch/record/DispatchSecurity";
import { DispatchService } from "../../dispatch/service/DispatchService";
import { TrackerService } from "../../dispatch/trackers/TrackerService";

export type AppointmentPurpose = {
  /** Whom it is for; the signed-in person unless given. */
  userId?: string;
  /** Paths and values set on the dispatch. */
  rule?: Record<string, unknown>;
  /** Merged over the dispatch last. Its participants are booked: it stands in their calendars, too. */
  dispatch?: Record<string, unknown> & { participants?: readonly { id: string; role: string }[] };
};

const lengthInMinutes = 30;

/** Those whom it concerns read an appointment, unless an admin has said otherwise, there or in its tracker. */
export async function appointmentAddress({
  userId,
  rule,
  dispatch,
}: AppointmentPurpose): Promise<EntryAddress> {
  const { trackerId, security }: DispatchTransport = { ...rule, ...dispatch };
  const found = trackerId ? await loadTracker(trackerId) : undefined;
  // Members may not be allowed to see it. What then becomes of the appointment, the server decides.
  const tracker = found && optionsOf(found) !== "gone" ? found : undefined;
  const setting = tracker && TrackerService.options(tracker)?.security?.setting;
  const level = security ?? (setting ? undefined : DispatchSecurity.Private);
  return addressUnder(tracker, { ...ownEntryOf(userId ? [userId] : []), level });
}

/** The dispatch of an appointment that begins at a decimal hour of the day. It has no room yet. */
export function buildAppointment(
  day: Dayjs,
  slot: number,
  purpose: AppointmentPurpose,
  { level }: Pick<ReadyAddress, "level">,
): DispatchTransport {
  const [hour, minute] = TimeRanges.decimalToHourMinute(slot);
  const start = day.startOf("day").hour(hour).minute(Math.round(minute));
  const end = start.add(lengthInMinutes, "minute");
  const dispatch: DispatchTransport = {
    org: AppContext.orgId,
    orgId: AppContext.orgId,
    when: machineFormat(day),
    startTime: start.toISOString(),
    // Both times belong to the dispatch's day, so an end at midnight would come before the start.
    endTime: (end.isSame(start, "day") ? end : start.endOf("day")).toISOString(),
  };
  for (const [path, value] of Object.entries(purpose.rule ?? {})) writePath(dispatch, path, value);
  const whole = mergeDeep(dispatch, purpose.dispatch ?? {});
  return DispatchService.Instance.prepare({
    ...whole,
    security: level,
    userId: purpose.userId || AppContext.userId,
  });
}
