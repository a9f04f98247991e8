import { type ChangeEvent, useLayoutEffect, useRef, useState } from "react";
import { plainDigits } from "../../../core/support/numbers/plainDigits";
import type { CaptureControlProps } from "../CaptureControlProps";
import { titleOf } from "../CaptureProperty";
import TitledInput from "../TitledInput";
import {
  digitPosition,
  durationMask,
  fillMask,
  maskedSeconds,
  settledDigits,
  typedDigits,
} from "./durations";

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
    const text = plainDigits(target.value);
    const position = target.selectionStart ?? text.length;
    const next = typedDigits(text, position, mask);
    const before = text.slice(0, position);
    const isDeletion = (nativeEvent as InputEvent).inputType?.startsWith("delete");
    // Deleting passes over the fixed characters; typing goes to the next digit.
    caret.current = isDeletion
      ? before.replace(/[^\d_]+$/, "").length
      : digitPosition(mask, before.replace(/[^\d_]/g, "").length);
    enter(next);
  }

  function enter(next: string) {
    const seconds = maskedSeconds(fillMask(mask, next), units);
    setEntry({ value: seconds, mask, units, digits: next });
    onChange(seconds);
  }

  return (
    <TitledInput
      title={titleOf(component)}
      value={fillMask(mask, digits)}
      disabled={disabled}
      onChange={handleType}
      // Typing goes over the digits behind the caret, and a tap mostly lands behind the last one.
      onClick={({ target }) => {
        if (target instanceof HTMLInputElement && target.selectionStart === target.value.length)
          target.select();
      }}
      onBlur={({ target }) => digits.includes("_") && enter(settledDigits(target.value))}
      inputRef={input}
      slotProps={{
        htmlInput: {
          inputMode: "numeric",
          autoComplete: "off",
          style: { fontVariantNumeric: "tabular-nums" },
        },
        inputLabel: { shrink: true },
      }}
    />
  );
}
