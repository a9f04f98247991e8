import type { ReactNode } from "react";
import { NativeSelector } from "../../core/device/NativeSelector";
import { isMissing } from "../../core/support/documents/isMissing";
import { say } from "../../locales/say";
import { isSame } from "./choice/FieldSelect";
import FieldInput from "./FieldInput";
import type { ChoiceOption } from "./SelectOptions";
import { asText } from "./text/asText";

type NativeSelectProps = {
  placeHolder?: ReactNode;
  value?: unknown;
  defaultValue?: unknown;
  title?: string;
  ls?: readonly ChoiceOption[];
  onChange: (value: unknown) => void;
  className?: string;
};

/** A field that opens the device's own wheel picker. */
export default function NativeSelect(props: NativeSelectProps) {
  const { placeHolder, value, defaultValue, title, ls, onChange, className } = props;
  const chosen = isMissing(value) ? defaultValue : value;
  const shown = ls?.find((choice) => isSame(choice.value, chosen))?.display ?? asText(chosen);

  function open() {
    if (!ls) return;
    NativeSelector.show(
      {
        title: title || say("views.choose", "Choose"),
        items: [ls.map((choice) => ({ description: choice.display, value: choice.value }))],
        wrapWheelText: true,
        // It looks for the text, and begins with the first entry where there is none.
        defaultItems: { 0: shown },
        theme: "dark",
      },
      (answer: { index: number }[]) => onChange(ls[Number(answer[0]?.index)]?.value),
      () => {},
    );
  }

  return (
    <FieldInput
      label={placeHolder}
      value={shown}
      className={className}
      onClick={open}
      onKeyDown={(event) => {
        if (event.key === "Enter" || event.key === " ") open();
      }}
      slotProps={{ htmlInput: { readOnly: true, "aria-haspopup": "dialog" } }}
    />
  );
}
