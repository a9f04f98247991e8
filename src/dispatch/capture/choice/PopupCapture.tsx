import OptionSheetField from "../../../ui/forms/OptionSheetField";
import type { CaptureControlProps } from "../CaptureControlProps";
import CaptureGroup from "../CaptureGroup";
import { type PopupProperty, titleOf } from "../CaptureProperty";

export default function PopupCapture({
  component,
  value,
  onChange,
  disabled,
  document,
}: CaptureControlProps) {
  return (
    <CaptureGroup title={titleOf(component)} disabled={disabled}>
      <OptionSheetField
        component={component as PopupProperty}
        value={value}
        onChange={onChange}
        document={document}
      />
    </CaptureGroup>
  );
}
