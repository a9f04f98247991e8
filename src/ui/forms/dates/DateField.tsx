import { DatePicker } from "@mui/x-date-pickers/DatePicker";
import type { Dayjs } from "dayjs";
import { useEffect, useRef } from "react";
import { dayjs, machineFormat } from "../../../core/support/dates";
import { isMissing } from "../../../core/support/isMissing";
import { fieldSize } from "../FieldInput";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { useFollowedState } from "../useFollowedState";
import PickerFrame from "./PickerFrame";

export default function DateField({ field, label, value, ls, config, change, className }: FieldWidgetProps) {
  const defaultValue = ls?.[4];
  const [date, setDate] = useFollowedState(value || defaultValue, read);
  const hasWrittenDefault = useRef(false);

  useEffect(() => {
    if (value || hasWrittenDefault.current) return;
    hasWrittenDefault.current = true;
    const first = isMissing(defaultValue) ? null : read(defaultValue);
    if (first) change(field, machineFormat(first));
  });

  function handleChange(next: Dayjs | null) {
    setDate(next);
    if (next === null) change(field, undefined);
    // While a year is being typed, "19" is a year too.
    else if (next.isValid() && next.year() >= 1000) change(field, machineFormat(next));
  }

  return (
    <PickerFrame>
      <DatePicker
        label={label}
        value={date}
        format={config?.format || "ll"}
        openTo={config?.openTo || "day"}
        onChange={handleChange}
        slotProps={{
          textField: { id: field, fullWidth: true, size: fieldSize(), className },
          popper: { "aria-labelledby": `${field}-label` },
        }}
      />
    </PickerFrame>
  );
}

function read(value: unknown): Dayjs | null {
  const date = value ? dayjs(value as string) : null;
  return date?.isValid() ? date : null;
}
