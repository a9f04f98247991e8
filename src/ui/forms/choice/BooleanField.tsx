import type { FieldWidgetProps } from "../FieldWidgetProps";
import { SelectOptions } from "../SelectOptions";
import FieldSelect from "./FieldSelect";

const options = [
  { display: "True", value: true },
  { display: "False", value: false },
];

export default function BooleanField(props: FieldWidgetProps) {
  const { field, label, value, change, disabled } = props;
  const defaultValue = SelectOptions.getDefaultValue(props);
  return (
    <FieldSelect
      id={field}
      label={label}
      value={Boolean(value ?? defaultValue)}
      options={options}
      onChange={(chosen) => change(field, chosen)}
      disabled={disabled}
      className={props.className}
    />
  );
}
