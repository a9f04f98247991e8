/*
 * Shows a date range as a click field and opens the dialog to change it. Dates come in and go out
 * as strings; in between they are Dayjs objects, turned back by machineFormat on saving. The field
 * keeps only whether the dialog is open, so a new range shows once the parent passes it back.
 */
import { Suspense, useState } from "react";
import { useIntl } from "react-intl";
import { dayjs, machineFormat } from "../../core/support/dates/dates";
import { lazyPart } from "../../ui/kinds/lazyPart";
import ClickField from "./ClickField";
import type { DateRangeDialogProps } from "./DateRangeDialog";
import { rangeText } from "./dateRange";

const DateRangeDialog = lazyPart<DateRangeDialogProps>(() => import("./DateRangeDialog"));

type DateRangeFieldProps = {
  /** "YYYY-MM-DD". */
  start?: string | null;
  /**
   * The range is shown only if both days are set; with one alone the field still asks for dates.
   */
  end?: string | null;
  onChange: (start: string, end: string) => void;
};

/** From one day to another. */
export default function DateRangeField({ start, end, onChange }: DateRangeFieldProps) {
  const [isOpen, setOpen] = useState(false);
  const { formatMessage } = useIntl();
  return (
    <>
      <ClickField
        label={formatMessage({ id: "schedules.dates", defaultMessage: "Date range" })}
        value={
          start && end
            ? rangeText(dayjs(start), dayjs(end), "MMM D")
            : formatMessage({ id: "schedules.set-dates", defaultMessage: "Click to set" })
        }
        onClick={() => setOpen(true)}
      />
      {isOpen && (
        <Suspense>
          <DateRangeDialog
            open
            start={start}
            end={end}
            onCancel={() => setOpen(false)}
            onSave={(first, last) => {
              setOpen(false);
              onChange(machineFormat(first), machineFormat(last));
            }}
          />
        </Suspense>
      )}
    </>
  );
}
