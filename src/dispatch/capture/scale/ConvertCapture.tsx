import LengthInput from "../../../ui/forms/LengthInput";
import WeightInput from "../../../ui/forms/WeightInput";
import type { CaptureControlProps } from "../CaptureControlProps";
import CaptureGroup from "../CaptureGroup";
import { titleOf } from "../CaptureProperty";

/** A length or a weight in the member's own unit, stored in centimetres or kilograms. */
export default function ConvertCapture({ component, value, onChange, disabled }: CaptureControlProps) {
  const { unit = "length" } = component.$capture ?? {};
  const Input = unit === "length" ? LengthInput : WeightInput;
  return (
    <CaptureGroup title={titleOf(component)} disabled={disabled}>
      <Input value={Number(value) || 0} opts={component.$capture} onChange={onChange} />
    </CaptureGroup>
  );
}
