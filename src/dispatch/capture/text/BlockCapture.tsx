import FieldInput from "../../../ui/forms/FieldInput";
import { asText } from "../../../ui/forms/text/asText";
import type { CaptureControlProps } from "../CaptureControlProps";
import { titleOf } from "../CaptureProperty";

export default function BlockCapture({ component, value, onChange, disabled }: CaptureControlProps) {
  return (
    <FieldInput
      multiline
      rows={Number(component.$capture?.rows) || 4}
      label={titleOf(component)}
      value={asText(value || "")}
      disabled={disabled}
      onChange={(event) => onChange(event.target.value)}
    />
  );
}
