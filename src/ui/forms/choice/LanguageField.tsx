import type { FieldWidgetProps } from "../FieldWidgetProps";
import { LanguageList } from "../LanguageList";
import FieldSelect from "./FieldSelect";

const options = Object.entries(LanguageList.languages()).map(([value, display]) => ({ value, display }));

export default function LanguageField(props: FieldWidgetProps) {
  return <FieldSelect {...props} value={props.value || props.defaultValue} options={options} />;
}
