import type { FieldWidgetProps } from "../FieldWidgetProps";
import FormTextField from "../FormTextField";
import { asText } from "../text/asText";
import { describeCron } from "./describeCron";

/** When something runs again and again, as the server reads it. What is known of that stands below in words. */
export default function CronField(props: FieldWidgetProps) {
  const help = describeCron(asText(props.value)) ?? props.config?.help;
  return <FormTextField {...props} config={{ ...props.config, help }} />;
}
