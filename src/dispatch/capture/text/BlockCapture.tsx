import { asText } from "../../../ui/forms/text/asText";
import type { CaptureControlProps } from "../CaptureControlProps";
import { titleOf } from "../CaptureProperty";
import TitledInput from "../TitledInput";

export default function BlockCapture({ component, value, onChange, disabled }: CaptureControlProps) {
  return (
    <TitledInput
      multiline
      rows={Number(component.$capture?.rows) || 4}
      title={titleOf(component)}
      value={asText(value || "")}
      disabled={disabled}
      onChange={(event) => onChange(event.target.value)}
    />
  );
}
