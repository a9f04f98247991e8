import { say } from "../../../locales/say";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { SelectOptions } from "../SelectOptions";
import FieldSelect from "./FieldSelect";

export default function BooleanField(props: FieldWidgetProps) {
  const defaultValue = SelectOptions.getDefaultValue(props);
  const options = [
    { display: say("field.true", "True"), value: true },
    { display: say("field.false", "False"), value: false },
  ];
  return <FieldSelect {...props} value={Boolean(props.value ?? defaultValue)} options={options} />;
}
