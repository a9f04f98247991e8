import { MenuItem } from "@mui/material";
import { NativeSelector } from "../../../core/device/NativeSelector";
import { Platform } from "../../../core/support/platform/Platform";
import { DisplayTransform } from "../../../expressions/templates/DisplayTransform";
import FieldInput from "../../../ui/forms/FieldInput";
import NativeSelect from "../../../ui/forms/NativeSelect";
import { asText } from "../../../ui/forms/text/asText";
import { friendly } from "../../display/valueTexts";
import type { CaptureControlProps } from "../CaptureControlProps";

/** One of a few choices, in the wheel, the list or the menu that the device is used to. */
export default function DropdownCapture({ component, value, onChange, disabled }: CaptureControlProps) {
  const { title = "", default: defaultValue } = component;
  const given = value ?? defaultValue;
  const chosen = asText(given);
  const isCapital = component.$display?.as === "capitalize";
  const wordsOf = (choice: unknown) =>
    isCapital ? DisplayTransform.transformDisplay(choice, "capitalize") : choice;
  const choices = (component.enum ?? []).map((choice) => ({
    value: choice,
    display: asText(wordsOf(choice)),
  }));
  // An answer that is no longer offered stays visible until somebody chooses another. It can be one of another kind.
  if (chosen && !choices.some((choice) => asText(choice.value) === chosen)) {
    choices.push({ value: given, display: friendly(wordsOf(given)) });
  }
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
