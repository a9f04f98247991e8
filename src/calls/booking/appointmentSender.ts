import type { OutboxItem } from "../../core/outbox/OutboxItem";
import { OutboxRefusal } from "../../core/outbox/OutboxRefusal";
import { OutboxSender } from "../../core/outbox/OutboxSender";
import { safeParse } from "../../core/support/documents/safeParse";
import { EventBus } from "../../core/support/events/EventBus";
import { Log } from "../../core/support/Log";
import { sentLag, untilListed } from "../../core/support/timing/lateLists";
import type { DispatchTransport } from "../../dispatch/record/Dispatch";
import { DispatchAction } from "../../dispatch/service/DispatchAction";
import { DispatchActionService } from "../../dispatch/service/DispatchActionService";
import { findStored } from "../../dispatch/service/findStored";
import { LocalDispatches } from "../../dispatch/service/LocalDispatches";
import { storeDispatch } from "../../dispatch/service/storeDispatch";
import { notices } from "../../ui/notices/notices";
import { MeetingRoomService } from "../meetings/MeetingRoomService";

/** Why nothing was booked. "taken": the server doesn't give that time. "failed": the same wish can be tried again. */
export type BookingProblem = "taken" | "failed";

type Appointment = {
  /** Its time, for whoever would lose it. */
  name: string;
  /** Gets its room first. */
  dispatch: DispatchTransport;
  /** It was refused. To ask again could book a time that the member has given up. */
  problem?: BookingProblem;
};
export type AppointmentItem = OutboxItem<Appointment>;

/** Appointments that the server doesn't have yet. A refusal ends the wish. */
export const appointmentSender = new OutboxSender<Appointment>("appointment", async (item) => {
  const dispatch = await withRoom(item);
  const id = await store(item, dispatch);
  // Calendars may list it only seconds later: whoever missed it there would book again.
  if (id) LocalDispatches.noteSent({ ...item, content: dispatch }, id);
  addParticipants(item, { ...dispatch, id }).catch((failure) =>
    Log.error(`Not all take part in the appointment: ${Log.text(failure)}`),
  );
});

/** Both who booked and whom it is for. */
async function addParticipants(
  { orgId, userId, content }: AppointmentItem,
  stored: DispatchTransport,
): Promise<void> {
  // Not all platforms say which one they have stored.
  const id = stored.id ?? (await untilListed(() => findStored([stored]), Boolean));
  if (!id) throw new Error("It isn't listed");
  const { Instance } = DispatchActionService;
  const guest = content.dispatch.userId as string;
  const invited =
    guest !== userId && Instance.addForUser(id, guest, DispatchAction.Participant, "yes", orgId);
  await Promise.all([Instance.add(id, DispatchAction.Participant, "yes", orgId), invited]);
}

async function withRoom({ id, orgId, content }: AppointmentItem): Promise<DispatchTransport> {
  const values = safeParse<Record<string, unknown>>(content.dispatch.data, {});
  if (values?.video) return content.dispatch;
  const reply = await MeetingRoomService.Instance.createRoom("Consultation", orgId).catch(Log.error);
  const video = reply?.data.createMeetingRoom?.id;
  if (!video) throw new OutboxRefusal("No room for the appointment", "failed", true);
  const dispatch = { ...content.dispatch, data: JSON.stringify({ video, ...values }) };
  await appointmentSender.note(id, { ...content, dispatch });
  return dispatch;
}

/** Answers with the id of the stored dispatch, if the server tells it. */
async function store(item: AppointmentItem, dispatch: DispatchTransport): Promise<DispatchTransport["id"]> {
  const { id, attempts, content } = item;
  const stored = attempts > 1 && (await findStored([dispatch]));
  if (stored) return stored;
  const problem = content.problem ?? (isTooLate(item) ? "taken" : undefined);
  if (problem) throw new OutboxRefusal("The appointment is refused", problem, true);
  try {
    return (await storeDispatch(dispatch)).id;
  } catch (failure) {
    if (!(failure instanceof OutboxRefusal)) throw failure;
    // A server that fails after it has stored the appointment seems to refuse it, and lists it a moment later.
    const refused = { ...content, dispatch, problem: failure.reason ? "taken" : "failed" } as const;
    await appointmentSender.note(id, refused);
    if (refused.problem === "failed") await new Promise((resolve) => setTimeout(resolve, sentLag));
    return store({ ...item, attempts: attempts + 1, content: refused }, dispatch);
  }
}

/** Nobody comes to a call that was over before it was booked. */
const isTooLate = ({ content }: AppointmentItem) => Date.parse(content.dispatch.endTime!) < Date.now();

/** The screens of bookings, by their lanes: they say themselves how it ended. Elsewhere a notice does. */
export const bookingScreens = new Map<string, (item: AppointmentItem) => void>();

appointmentSender.listen((item) => {
  const { id, lane, state } = item;
  if (state !== "sent" && state !== "refused") return;
  if (state === "refused") appointmentSender.discard(id);
  // Calendars may not have heard of one whose answer got lost.
  else EventBus.send(EventBus.DispatchLocalCreate);
  const tell = bookingScreens.get(lane);
  if (tell) tell(item);
  else if (state === "sent") notices.show({ id: "date.confirmed", defaultMessage: "Date confirmed" });
  else notices.show({ id: "booking.lost", defaultMessage: "Your appointment could not be booked" });
});
