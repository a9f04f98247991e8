import { useState } from "react";
import { useIntl } from "react-intl";
import { type Dayjs, dayjs } from "../../core/support/dates/dates";
import { useCalendarDay } from "../../core/support/dates/useToday";
import { useLatest } from "../../core/support/state/useLatest";
import ResponsiveDialog from "../../ui/dialogs/ResponsiveDialog";
import { useLastingState } from "../../ui/layout/thrownPage";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import LoadFailed from "../../ui/loading/LoadFailed";
import type { BookingProblem } from "./appointmentSender";
import BookingCalendarPane from "./BookingCalendarPane";
import BookingConfirmed from "./BookingConfirmed";
import BookingSlotPicker from "./BookingSlotPicker";
import { type AppointmentPurpose, appointmentAddress } from "./buildAppointment";
import { ResourceAvailabilityService } from "./ResourceAvailabilityService";
import { useAppointment } from "./useAppointment";
import "./booking.css";

type BookingSchedulerProps = {
  open?: boolean;
  /** "popup": in a dialog of its own. */
  variant?: "popup" | (string & {});
  /** `query`: whose dispatches the calendar shows; "$context" stands for `context`. */
  opts?: (Omit<AppointmentPurpose, "userId"> & { query?: string }) | null;
  context?: string;
  /** Whom the appointment is for; the signed-in person unless given. */
  userId?: string;
  /** The appointment is made, or on its way. */
  onClose?: () => void;
  onCancel?: () => void;
};

/** Books half an hour by video: a day, then a time. */
export default function BookingScheduler({ open, ...props }: BookingSchedulerProps) {
  return open ? <OpenScheduler {...props} /> : null;
}

function OpenScheduler(props: Omit<BookingSchedulerProps, "open">) {
  const { variant, opts, context = "", userId = "", onClose, onCancel } = props;
  const { formatMessage } = useIntl();
  // Who chooses an hour looks into other calendars, too.
  const [mode, setMode] = useLastingState<"calendar" | "day" | "confirmed">("booking", "calendar");
  const [day, setDay] = useLastingState("booked day", dayjs().startOf("week").format());
  const ctx = dayjs(day);
  const setCtx = (next: Dayjs) => setDay(next.format());
  const [problem, setProblem] = useState<BookingProblem>();
  const { rule, dispatch } = opts ?? {};
  const booked = (dispatch?.participants ?? []).map(({ id }) => id);
  // A page's calendar can stay open for days, while hours are taken back. Whoever books at midnight goes on.
  const today = useCalendarDay();
  const availabilities = useLatest(() => ResourceAvailabilityService.Instance.getResources(), [today], {
    keep: true,
  });
  const address = useLatest(
    () => appointmentAddress({ rule, dispatch, userId }),
    [JSON.stringify([rule, dispatch, userId])],
  );
  const { waiting, book } = useAppointment({ rule, dispatch, userId }, (start, refusal) => {
    setCtx(start);
    setProblem(refusal);
    setMode(refusal ? "day" : "confirmed");
  });

  // What is on its way will be booked: asking for it again would make a second appointment.
  const dismiss = waiting || mode === "confirmed" ? onClose : onCancel;

  const drawContent = () => {
    if (!availabilities.data || !address.data) {
      const { error, retry } = availabilities.data ? address : availabilities;
      return error ? <LoadFailed error={error} onRetry={retry} /> : <ListSkeleton shape="card" />;
    }
    if (mode === "confirmed") {
      const close = () => {
        // A page that has nowhere to close to goes on with the calendar.
        setMode("calendar");
        onClose?.();
      };
      return <BookingConfirmed start={ctx} onClose={close} />;
    }
    const options = {
      blackoutMask: availabilities.data,
      disablePast: true,
      display: formatMessage({ id: "schedule.off", defaultMessage: "off" }),
    };
    if (mode === "calendar" && !waiting) {
      return (
        <BookingCalendarPane
          ctx={ctx}
          options={options}
          query={opts?.query?.replace(/\$context/gi, () => context)}
          onMove={setCtx}
          onSelect={(day) => {
            setCtx(day);
            setProblem(undefined);
            setMode("day");
          }}
        />
      );
    }
    return (
      <BookingSlotPicker
        day={waiting ?? ctx}
        options={options}
        address={address.data}
        people={[userId, ...booked].filter(Boolean)}
        isSaving={Boolean(waiting)}
        problem={problem}
        onMove={(day) => {
          setCtx(day);
          setProblem(undefined);
        }}
        onBook={(slot, to) => book(ctx, slot, to)}
        onCancel={() => setMode("calendar")}
      />
    );
  };

  const content = <div className="booking">{drawContent()}</div>;
  if (variant !== "popup") return content;
  return (
    <ResponsiveDialog
      open
      variant="fluid"
      close={() => dismiss?.()}
      title={formatMessage({ id: "booking.title", defaultMessage: "Book an appointment" })}
    >
      {content}
    </ResponsiveDialog>
  );
}
