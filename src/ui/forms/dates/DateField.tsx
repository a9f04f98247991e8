import type { Dayjs } from "dayjs";
import { useEffect, useRef } from "react";
import { dayjs, machineFormat } from "../../../core/support/dates/dates";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import PickerField from "./PickerField";

export default function DateField(props: FieldWidgetProps) {
  const { field, label, value, defaultValue, config, change, disabled, className } = props;
  const hasWrittenDefault = useRef(false);

  useEffect(() => {
    if (value || hasWrittenDefault.current) return;
    hasWrittenDefault.current = true;
    const first = read(defaultValue);
    if (first) change(field, machineFormat(first));
  });

  return (
    <PickerField
      kind="date"
      label={label}
      value={read(value)}
      onPick={(date) => {
        hasWrittenDefault.current = true;
        change(field, date ? machineFormat(date) : undefined);
      }}
      disabled={disabled}
      className={className}
      date={{ format: config?.format || "ll", openTo: config?.openTo || "day" }}
    />
  );
}

function read(value: unknown): Dayjs | null {
  const date = value ? dayjs(value as string) : null;
  return date?.isValid() ? date : null;
}
