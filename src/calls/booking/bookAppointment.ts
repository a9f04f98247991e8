import type { OutboxItem } from "../../core/outbox/OutboxItem";
import { AppContext } from "../../core/server/AppContext";
import { accepted } from "../../core/server/accepted";
import { type Dayjs, machineFormat } from "../../core/support/dates";
import { Log } from "../../core/support/Log";
import { mergeDeep } from "../../core/support/mergeDeep";
import { writePath } from "../../core/support/paths";
import { TimeRanges } from "../../core/support/TimeRanges";
import type { DispatchTransport } from "../../dispatch/record/Dispatch";
import { DispatchActionService } from "../../dispatch/service/DispatchActionService";
import { DispatchBatchSaver } from "../../dispatch/service/DispatchBatchSaver";
import { dispatchSender } from "../../dispatch/service/dispatchSender";
import { findStored } from "../../dispatch/service/findStored";
import { MeetingRoomService } from "../meetings/MeetingRoomService";

export type AppointmentWish = {
  day: Dayjs;
  /** The decimal hour at which it begins. */
  slot: number;
  /** Paths and values set on the dispatch. */
  rule?: Record<string, unknown>;
  /** Merged over the dispatch last. */
  dispatch?: Record<string, unknown>;
};

/** "no-room": nothing was booked, and the same wish can be tried again. "refused": the server doesn't take it. */
export type BookingOutcome = "booked" | "no-room" | "refused";

const lengthInMinutes = 30;
const retryDelay = 3000;

export function startOf({ day, slot }: Pick<AppointmentWish, "day" | "slot">): Dayjs {
  const [hour, minute] = TimeRanges.decimalToHourMinute(slot);
  return day.startOf("day").hour(hour).minute(Math.round(minute));
}

/**
 * Makes a room and saves the appointment. The outbox keeps it until the server has it, so this stays open while the
 * line is down, and goes on when whoever asked has left.
 */
export async function bookAppointment(wish: AppointmentWish): Promise<BookingOutcome> {
  const video = await createRoom();
  if (!video) return "no-room";
  const dispatch = buildDispatch(wish, video);
  const id = await save(dispatch);
  if (!id) return "refused";
  DispatchActionService.Instance.add(id, "participant", "yes").catch((failure) =>
    Log.error(`The member is no participant of the appointment: ${Log.text(failure)}`),
  );
  return "booked";
}

async function createRoom(): Promise<string | undefined> {
  try {
    const reply = await MeetingRoomService.Instance.createRoom("Consultation");
    return accepted(reply) ? (reply.data?.createMeetingRoom?.id ?? undefined) : undefined;
  } catch (failure) {
    Log.error(`No room for the appointment: ${Log.text(failure)}`);
    return undefined;
  }
}

function buildDispatch(wish: AppointmentWish, video: string): DispatchTransport {
  const start = startOf(wish);
  const end = start.add(lengthInMinutes, "minute");
  const dispatch: DispatchTransport = {
    orgId: AppContext.orgId,
    when: machineFormat(wish.day),
    startTime: start.toISOString(),
    // Both times belong to the dispatch's day, so an end at midnight would come before the start.
    endTime: (end.isSame(start, "day") ? end : start.endOf("day")).toISOString(),
    values: { video },
  };
  for (const [path, value] of Object.entries(wish.rule ?? {})) writePath(dispatch, path, value);
  return mergeDeep(dispatch, wish.dispatch ?? {}) as DispatchTransport;
}

/** The id of the saved dispatch, or none when the server refuses it. */
function save(dispatch: DispatchTransport): Promise<string | undefined> {
  const [itemId] = DispatchBatchSaver.saveDispatch(dispatch, [AppContext.userId]);
  return new Promise((resolve) => {
    const stop = dispatchSender.listen((item, answer) => {
      if (item.id !== itemId) return;
      if (item.state !== "sent" && item.state !== "refused") return;
      stop();
      if (item.state === "sent") {
        resolve(answer?.id ?? undefined);
        return;
      }
      // What was refused would be tried again, and could book a time that the member has given up.
      dispatchSender.discard(item.id);
      resolve(findKept(item));
    });
  });
}

/** A server that fails after it has stored the appointment seems to refuse it. */
async function findKept(item: OutboxItem<DispatchTransport>): Promise<string | undefined> {
  const { content, orgId, writtenAt } = item;
  // Without a line nobody knows, and the member must not book again.
  while (AppContext.userId === item.userId) {
    try {
      return (await findStored({ ...content, org: orgId }, writtenAt))?.id ?? undefined;
    } catch {
      await new Promise((resolve) => setTimeout(resolve, retryDelay));
    }
  }
  return undefined;
}
