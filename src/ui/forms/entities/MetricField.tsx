/*
 * A text input with suggestions. The input refers to a `datalist` by id and `MetricOptions` draws
 * it under the same id, so both must get the one from `useId`. A text that is not suggested is
 * stored just as well.
 */
import { useId } from "react";
import FieldInput from "../FieldInput";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { asText } from "../text/asText";
import MetricOptions from "./MetricOptions";

/** Names something that members enter. */
export default function MetricField(props: FieldWidgetProps) {
  const { field, label, value, opts, change, disabled, className } = props;
  const id = useId();
  return (
    <>
      <FieldInput
        label={label}
        value={asText(value)}
        disabled={disabled}
        className={className}
        slotProps={{ htmlInput: { list: id } }}
        onChange={(event) => change(field, event.target.value)}
      />
      <MetricOptions id={id} {...(opts as object)} />
    </>
  );
}
