import DropdownField from "../choice/DropdownField";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import FormTextField from "../FormTextField";

/** An icon, chosen by its look where some are offered, or else written by its name. */
export default function IconField(props: FieldWidgetProps) {
  return Array.isArray(props.opts) ? <DropdownField {...props} /> : <FormTextField {...props} />;
}
