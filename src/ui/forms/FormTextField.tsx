import FieldInput from "./FieldInput";
import type { FieldWidgetProps } from "./FieldWidgetProps";
import { useDefaultedText } from "./text/useDefaultedText";

export default function FormTextField(props: FieldWidgetProps) {
  const text = useDefaultedText(props);
  return <FieldInput label={props.label} disabled={props.disabled} className={props.className} {...text} />;
}
