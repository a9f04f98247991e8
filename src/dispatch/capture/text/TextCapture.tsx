import { asText } from "../../../ui/forms/text/asText";
import type { CaptureControlProps } from "../CaptureControlProps";
import { titleOf } from "../CaptureProperty";
import TitledInput from "../TitledInput";

/** One line of text; the kind "readonly" only shows it. */
export default function TextCapture({ component, value, onChange, disabled }: CaptureControlProps) {
  return (
    <TitledInput
      title={titleOf(component)}
      value={asText(value || "")}
      disabled={disabled || component.$capture?.as === "readonly"}
      onChange={(event) => onChange(event.target.value)}
    />
  );
}
