import ConditionalField from "../../../ui/forms/ConditionalField";
import { FieldKind } from "../../../ui/forms/FieldKind";
import type { CaptureControlProps } from "../CaptureControlProps";
import { titleOf } from "../CaptureProperty";

export default function RadioCapture({ component, value, onChange, disabled }: CaptureControlProps) {
  return (
    <ConditionalField
      flat
      kind={FieldKind.RADIO_LIST}
      path={component.$api ?? ""}
      title={titleOf(component)}
      enum={component.enum}
      // Its admin wrote a scale from low to high, or from never to always.
      config={{ sort: false, ...component.$capture }}
      defaultValue={component.default ?? component.enum?.[0]}
      value={value}
      disabled={disabled}
      className=""
      onChange={(_, chosen) => onChange(chosen)}
    />
  );
}
