import { isMissing } from "../../../core/support/documents/isMissing";
import { say } from "../../../locales/say";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { SelectOptions } from "../SelectOptions";
import FieldSelect from "./FieldSelect";

export default function BooleanField(props: FieldWidgetProps) {
  const value = props.value ?? SelectOptions.getDefaultValue(props);
  const options = [
    { display: say("field.true", "True"), value: true },
    { display: say("field.false", "False"), value: false },
  ];
  // A "False" that shows already can't be chosen, so that nobody's "no" would be stored.
  return <FieldSelect {...props} value={isMissing(value) ? undefined : Boolean(value)} options={options} />;
}
