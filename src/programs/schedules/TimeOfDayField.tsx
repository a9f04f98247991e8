import { useState } from "react";
import { type Dayjs, dayjs } from "../../core/support/dates/dates";
import PickerField from "../../ui/forms/dates/PickerField";

type TimeOfDayFieldProps = {
  field: string;
  label: string;
  /** A moment of any day, as ISO 8601 text. */
  value?: string;
  change: (field: string, value: string | undefined) => void;
  className?: string;
};

export default function TimeOfDayField({ field, label, value, change, className }: TimeOfDayFieldProps) {
  const [entered, setEntered] = useState<{ value?: string; time: Dayjs | null }>();

  const enter = (time: Dayjs | null) => {
    const moment = time?.isValid() ? time.toISOString() : undefined;
    setEntered({ value: moment, time });
    change(field, moment);
  };
  return (
    <PickerField
      kind="time"
      label={label}
      // Half a time is none yet, but stays in the field.
      value={entered && entered.value === value ? entered.time : value ? dayjs(value) : null}
      onPick={enter}
      onType={enter}
      className={className}
    />
  );
}
