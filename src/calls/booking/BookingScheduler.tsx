import { useEffect, useRef, useState } from "react";
import { useIntl } from "react-intl";
import { dayjs } from "../../core/support/dates";
import { useLatest } from "../../core/support/useLatest";
import { ResourceAvailabilityService } from "../../pages/cells/booking/ResourceAvailabilityService";
import ListSkeleton from "../../ui/components/ListSkeleton";
import LoadFailed from "../../ui/components/LoadFailed";
import { notices } from "../../ui/components/notices";
import ResponsiveDialog from "../../ui/components/ResponsiveDialog";
import type { Availability } from "./BookingAvailability";
import BookingCalendarPane from "./BookingCalendarPane";
import BookingConfirmed from "./BookingConfirmed";
import BookingSlotPicker from "./BookingSlotPicker";
import { type BookingOutcome, bookAppointment, startOf } from "./bookAppointment";
import "./booking.css";

export type BookingSchedulerProps = {
  open?: boolean;
  /** "popup": in a dialog of its own. */
  variant?: "popup" | (string & {});
  opts?: {
    /** Whose dispatches the calendar shows; "$context" stands for `userId`. */
    query?: string;
    /** Paths and values set on the saved dispatch. */
    rule?: Record<string, unknown>;
    /** Merged over the saved dispatch last. */
    dispatch?: Record<string, unknown>;
  } | null;
  /** When appointments can begin. Without a list the organisation's own is read. */
  ls?: readonly Availability[];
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
  const { variant, opts, ls, userId = "", onClose, onCancel } = props;
  const { formatMessage } = useIntl();
  const isOwnList = !ls;
  const read = useLatest(
    () => (isOwnList ? ResourceAvailabilityService.Instance.getResources() : undefined),
    [isOwnList],
  );
  const availabilities = ls ?? read.data;
  const [ctx, setCtx] = useState(() => dayjs().startOf("week"));
  const [mode, setMode] = useState<"calendar" | "day" | "saving" | "confirmed">("calendar");
  const [problem, setProblem] = useState<Exclude<BookingOutcome, "booked">>();
  const [start, setStart] = useState(ctx);
  // Two presses can come before the first is drawn.
  const isBooking = useRef(false);
  const isLeft = useRef(false);
  useEffect(() => {
    isLeft.current = false;
    return () => {
      isLeft.current = true;
    };
  }, []);

  const book = async (slot: number) => {
    if (isBooking.current) return;
    isBooking.current = true;
    setMode("saving");
    setStart(startOf({ day: ctx, slot }));
    const outcome = await bookAppointment({ day: ctx, slot, rule: opts?.rule, dispatch: opts?.dispatch });
    isBooking.current = false;
    if (outcome === "booked") {
      setMode("confirmed");
      return;
    }
    setProblem(outcome);
    setMode("day");
    if (isLeft.current) {
      notices.show({ id: "booking.lost", defaultMessage: "Your appointment could not be booked" });
    }
  };
  const dismiss = () => {
    // What the outbox keeps will be booked: asking for it again would make a second appointment.
    if (mode === "saving" || mode === "confirmed") onClose?.();
    else onCancel?.();
  };

  const drawContent = () => {
    if (!availabilities) {
      return read.error ? (
        <LoadFailed error={read.error} onRetry={read.retry} />
      ) : (
        <ListSkeleton shape="card" />
      );
    }
    if (mode === "confirmed") {
      const close = () => {
        // A page that has nowhere to close to goes on with the calendar.
        setMode("calendar");
        onClose?.();
      };
      return <BookingConfirmed start={start} onClose={close} />;
    }
    const options = {
      blackoutMask: availabilities,
      disablePast: true,
      display: formatMessage({ id: "schedule.off", defaultMessage: "off" }),
    };
    if (mode === "calendar") {
      return (
        <BookingCalendarPane
          ctx={ctx}
          options={options}
          query={opts?.query?.replace(/\$context/gi, () => userId)}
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
        day={ctx}
        options={options}
        isSaving={mode === "saving"}
        problem={problem}
        onMove={(day) => {
          setCtx(day);
          setProblem(undefined);
        }}
        onBook={book}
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
      close={dismiss}
      title={formatMessage({ id: "booking.title", defaultMessage: "Book an appointment" })}
    >
      {content}
    </ResponsiveDialog>
  );
}
