import { MenuItem } from "@mui/material";
import { NativeSelector } from "../../../core/device/NativeSelector";
import { Platform } from "../../../core/support/platform/Platform";
import { DisplayTransform } from "../../../expressions/templates/DisplayTransform";
import FieldInput from "../../../ui/forms/FieldInput";
import NativeSelect from "../../../ui/forms/NativeSelect";
import { asText } from "../../../ui/forms/text/asText";
import type { CaptureControlProps } from "../CaptureControlProps";

/** One of a few choices, in the wheel, the list or the menu that the device is used to. */
export default function DropdownCapture({ component, value, onChange, disabled }: CaptureControlProps) {
  const { title = "", default: defaultValue } = component;
  const chosen = asText(value ?? defaultValue);
  const offered = component.enum ?? [];
  // An answer that is no longer offered stays visible until somebody chooses another.
  const isOffered = !chosen || offered.some((choice) => asText(choice) === chosen);
  const choices = (isOffered ? offered : [...offered, chosen]).map((choice) => ({
    value: choice,
    display: asText(
      component.$display?.as === "capitalize"
        ? DisplayTransform.transformDisplay(choice, "capitalize")
        : choice,
    ),
  }));
  if (NativeSelector.isThere && !disabled) {
    return <NativeSelect placeHolder={title} title={title} value={value} ls={choices} onChange={onChange} />;
  }

  const selected = choices.findIndex((choice) => asText(choice.value) === chosen);
  const Option = Platform.isMobile ? "option" : MenuItem;
  return (
    <FieldInput
      select
      label={title}
      value={selected < 0 ? "" : String(selected)}
      disabled={disabled}
      onChange={(event) => onChange(choices[Number(event.target.value)]?.value)}
      slotProps={{ select: { native: Platform.isMobile } }}
    >
      {Platform.isMobile && <option value="" hidden />}
      {choices.map(({ display }, index) => (
        <Option key={index} value={String(index)}>
          {display}
        </Option>
      ))}
    </FieldInput>
  );
}
