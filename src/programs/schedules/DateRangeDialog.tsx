/*
 * Lets a start and an end day be picked in two calendars and gives both to onSave as Dayjs values.
 * The pair is kept in one state, and each calendar takes its limit from the other's day, so a pick
 * moves the limit on the other side at once. Nothing leaves the dialog before saving; cancelling
 * just calls onCancel.
 */
import { DateCalendar } from "@mui/x-date-pickers/DateCalendar";
import { useState } from "react";
import { useIntl } from "react-intl";
import type { Dayjs } from "../../core/support/dates/dates";
import ResponsiveDialog from "../../ui/dialogs/ResponsiveDialog";
import CalendarProvider from "../../ui/forms/dates/CalendarProvider";
import { rangeText, rangeToEdit } from "./dateRange";
import "./schedules.css";

export type DateRangeDialogProps = {
  start?: string | null;
  end?: string | null;
  open: boolean;
  onSave: (start: Dayjs, end: Dayjs) => void;
  onCancel: () => void;
};

/** Two calendars, of which the second ends at least a day after the first. */
export default function DateRangeDialog({ start, end, open, onSave, onCancel }: DateRangeDialogProps) {
  // Computed on the first render only, so later changes of start or end don't reach an open
  // dialog. DateRangeField mounts it anew for each opening. With March 10 to 12, the start can go
  // up to March 11 and the end down to March 11.
  const [[first, last], setRange] = useState(() => rangeToEdit(start, end));
  const { formatMessage } = useIntl();
  return (
    <ResponsiveDialog
      open={open}
      title={formatMessage({ id: "schedules.dates", defaultMessage: "Date range" })}
      close={onCancel}
      onSave={() => onSave(first, last)}
    >
      <h3 className="date-range-text" aria-live="polite">
        {rangeText(first, last, "ddd MMM D")}
      </h3>
      <CalendarProvider>
        <div className="date-range">
          <section aria-label={formatMessage({ id: "label.start", defaultMessage: "Start" })}>
            <DateCalendar
              value={first}
              maxDate={last.subtract(1, "day")}
              onChange={(day: Dayjs | null) => day && setRange([day, last])}
            />
          </section>
          <section aria-label={formatMessage({ id: "label.end", defaultMessage: "End" })}>
            <DateCalendar
              value={last}
              minDate={first.add(1, "day")}
              onChange={(day: Dayjs | null) => day && setRange([first, day])}
            />
          </section>
        </div>
      </CalendarProvider>
    </ResponsiveDialog>
  );
}
