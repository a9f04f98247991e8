import FieldInput from "./FieldInput";
import type { FieldWidgetProps } from "./FieldWidgetProps";
import { useDefaultedText } from "./text/useDefaultedText";

export default function FormTextField(props: FieldWidgetProps) {
  const text = useDefaultedText(props);
  const { label, config, disabled, className } = props;
  return <FieldInput {...{ label, disabled, className }} helperText={config?.help} {...text} />;
}
