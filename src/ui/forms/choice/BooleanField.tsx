import { say } from "../../../locales/say";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { SelectOptions } from "../SelectOptions";
import FieldSelect from "./FieldSelect";

export default function BooleanField(props: FieldWidgetProps) {
  const { field, label, value, change, disabled } = props;
  const defaultValue = SelectOptions.getDefaultValue(props);
  const options = [
    { display: say("field.true", "True"), value: true },
    { display: say("field.false", "False"), value: false },
  ];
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
