import type { FieldWidgetProps } from "../FieldWidgetProps";
import { asText } from "../text/asText";
import FieldSelect from "./FieldSelect";

/** Choices written as a record: each member's name is stored, its value shown. */
export default function KeyedSelectField(props: FieldWidgetProps) {
  const { field, label, value, ls, opts, change, disabled, className } = props;
  const options = Object.entries((ls?.[3] ?? opts ?? {}) as Record<string, unknown>).map(([name, text]) => ({
    value: name,
    display: asText(text),
  }));
  return (
    <FieldSelect
      id={field}
      label={label}
      value={value || ls?.[4]}
      options={options}
      onChange={(chosen) => change(field, chosen)}
      disabled={disabled}
      className={className}
    />
  );
}
