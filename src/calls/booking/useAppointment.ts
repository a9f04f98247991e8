import { useEffect, useSyncExternalStore } from "react";
import { AppContext } from "../../core/server/AppContext";
import { type Dayjs, dayjs } from "../../core/support/dates/dates";
import type { ReadyAddress } from "../../dispatch/address/entryAddress";
import {
  type AppointmentItem,
  appointmentSender,
  type BookingProblem,
  bookingScreens,
} from "./appointmentSender";
import { type AppointmentPurpose, buildAppointment } from "./buildAppointment";

const startOf = ({ content }: AppointmentItem) => dayjs(content.dispatch.startTime);
const followSender = (changed: () => void) => appointmentSender.listen(changed);

/** Books for one purpose, one appointment after the other. What was begun goes on without the screen, and is found again by the next one. */
export function useAppointment(
  purpose: AppointmentPurpose,
  onEnd: (start: Dayjs, problem?: BookingProblem) => void,
) {
  const lane = JSON.stringify([AppContext.orgId, purpose]);
  const find = () => appointmentSender.items.find((item) => item.lane === lane);
  const waiting = useSyncExternalStore(followSender, find);
  useEffect(() => {
    bookingScreens.set(lane, (item) => onEnd(startOf(item), item.reason as BookingProblem | undefined));
    return () => void bookingScreens.delete(lane);
  });
  return {
    /** When the appointment begins that is being booked. */
    waiting: waiting && startOf(waiting),
    book: (day: Dayjs, slot: number, address: ReadyAddress) => {
      // Two presses can come before the first is drawn.
      if (find()) return;
      const dispatch = buildAppointment(day, slot, purpose, address);
      appointmentSender.add({ name: dayjs(dispatch.startTime).format("lll"), dispatch }, { lane });
    },
  };
}
