import type { FieldWidgetProps } from "../FieldWidgetProps";
import { SelectOptions } from "../SelectOptions";
import { asText } from "../text/asText";
import FieldSelect from "./FieldSelect";

/** Choices written as a record, of which each member's name is stored and its value shown, or as a list. */
export default function KeyedSelectField(props: FieldWidgetProps) {
  const { field, label, value, ls, opts, change, disabled, className } = props;
  const keyed = () =>
    Object.entries((ls?.[3] ?? opts ?? {}) as Record<string, unknown>).map(([name, text]) => ({
      value: name,
      display: asText(text),
    }));
  const options = props.enum ? SelectOptions.getOptionsList(props) : keyed();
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
