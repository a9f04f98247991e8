import LaterPart from "../../ui/later/LaterPart";

export type BookingSchedulerProps = {
  open?: boolean;
  /** "popup": in a dialog of its own. */
  variant?: "popup" | (string & {});
  opts?: { query?: string; rule?: Record<string, unknown>; dispatch?: Record<string, unknown> };
  /** When the other side can be booked. Without a list nothing restricts the days. */
  ls?: { timeExpression?: string | null; periodStart?: string | null; periodEnd?: string | null }[];
  userId?: string;
  onClose?: () => void;
  onCancel?: () => void;
};

export default function BookingScheduler(_: BookingSchedulerProps) {
  return <LaterPart name="Booking" />;
}
