import { type ChangeEvent, useLayoutEffect, useRef, useState } from "react";
import FieldInput from "../../../ui/forms/FieldInput";
import type { CaptureControlProps } from "../CaptureControlProps";
import { titleOf } from "../CaptureProperty";
import { digitPosition, durationMask, fillMask, maskedSeconds, typedDigits } from "./durations";

/** A duration typed into "__ h __:__". */
export default function DurationMaskEntry({ component, value, onChange, disabled }: CaptureControlProps) {
  const [entry, setEntry] = useState(() => ({ value, ...durationMask(component.$capture?.format, value) }));
  const input = useRef<HTMLInputElement>(null);
  const caret = useRef<number>(undefined);
  const { mask, units, digits } = entry;
  // A value that wasn't typed here (a default, say) takes the place of what was.
  if (!Object.is(entry.value, value)) setEntry({ value, ...durationMask(component.$capture?.format, value) });

  useLayoutEffect(() => {
    if (caret.current === undefined) return;
    input.current?.setSelectionRange(caret.current, caret.current);
    caret.current = undefined;
  });

  function handleType({ target, nativeEvent }: ChangeEvent<HTMLInputElement>) {
    const position = target.selectionStart ?? target.value.length;
    const next = typedDigits(target.value, position, mask);
    const isDeletion = (nativeEvent as InputEvent).inputType?.startsWith("delete");
    const typed = target.value.slice(0, position).replace(/[^\d_]/g, "").length;
    caret.current = isDeletion ? position : digitPosition(mask, typed);
    const seconds = maskedSeconds(fillMask(mask, next), units);
    setEntry({ value: seconds, mask, units, digits: next });
    onChange(seconds);
  }

  return (
    <FieldInput
      label={titleOf(component)}
      value={fillMask(mask, digits)}
      disabled={disabled}
      onChange={handleType}
      inputRef={input}
      slotProps={{
        htmlInput: { inputMode: "numeric", autoComplete: "off", style: { fontFamily: "monospace" } },
        inputLabel: { shrink: true },
      }}
    />
  );
}
