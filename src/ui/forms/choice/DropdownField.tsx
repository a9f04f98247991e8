import { useEffect } from "react";
import { NativeSelector } from "../../../core/device/NativeSelector";
import { isMissing } from "../../../core/support/documents/isMissing";
import { Platform } from "../../../core/support/platform/Platform";
import FieldInput from "../FieldInput";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import NativeSelect from "../NativeSelect";
import { SelectOptions } from "../SelectOptions";
import FieldSelect, { isSame } from "./FieldSelect";
import { useChoices } from "./useChoices";
import { withStored } from "./withStored";

/** One of a list of choices, chosen the way people know it from their device. */
export default function DropdownField(props: FieldWidgetProps) {
  const { field, label, value, defaultValue, change, disabled, className } = props;
  const choices = useChoices(props, (known) => withStored(known, value));
  // 0 and false can be choices too.
  const isSet = Boolean(value) || (value !== "" && choices.some((choice) => isSame(choice.value, value)));
  const shown = isSet ? value : SelectOptions.getDefaultValue(props);
  const choose = (chosen: unknown) => change(field, chosen === "" ? undefined : chosen);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a value emptied later stays empty
  useEffect(() => {
    if (!isSet && !isMissing(defaultValue)) change(field, defaultValue);
  }, []);

  if (Platform.isWeb) {
    return <FieldSelect {...props} value={shown} options={choices} change={(_, chosen) => choose(chosen)} />;
  }
  if (NativeSelector.isThere && !disabled) {
    return (
      <NativeSelect
        placeHolder={label}
        title={typeof label === "string" ? label : undefined}
        ls={choices}
        value={value}
        defaultValue={SelectOptions.getDefaultValue(props)}
        onChange={(chosen) => change(field, chosen)}
        className={className}
      />
    );
  }
  const selected = choices.findIndex((choice) => isSame(choice.value, shown));
  return (
    <FieldInput
      select
      label={label}
      value={selected < 0 ? "" : String(selected)}
      disabled={disabled}
      className={className}
      slotProps={{ select: { native: true }, inputLabel: { shrink: true } }}
      onChange={(event) =>
        choose(event.target.value === "" ? undefined : choices[Number(event.target.value)]?.value)
      }
    >
      <option value="" aria-label="-" />
      {choices.map((choice, index) => (
        <option key={index} value={String(index)}>
          {choice.display}
        </option>
      ))}
    </FieldInput>
  );
}
