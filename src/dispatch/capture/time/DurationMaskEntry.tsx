import { type SyntheticEvent, useLayoutEffect, useRef, useState } from "react";
import { plainDigits } from "../../../core/support/numbers/plainDigits";
import type { CaptureControlProps } from "../CaptureControlProps";
import { titleOf } from "../CaptureProperty";
import TitledInput from "../TitledInput";
import {
  digitPosition,
  digitsBefore,
  durationMask,
  fillMask,
  maskedSeconds,
  partAt,
  settledDigits,
  typedDigits,
} from "./durations";

/** A duration typed into "__ h __:__". */
export default function DurationMaskEntry({ component, value, onChange, disabled }: CaptureControlProps) {
  const [entry, setEntry] = useState(() => ({ value, ...durationMask(component.$capture?.format, value) }));
  const input = useRef<HTMLInputElement>(null);
  const caret = useRef<number>(undefined);
  /** A keyboard that composes digits, as Japanese ones do, would write them once more behind another text. */
  const [composed, setComposed] = useState<string>();
  const { mask, units, digits } = entry;
  // A value that wasn't typed here (a default, say) takes the place of what was.
  if (!Object.is(entry.value, value)) setEntry({ value, ...durationMask(component.$capture?.format, value) });

  useLayoutEffect(() => {
    if (caret.current === undefined) return;
    input.current?.setSelectionRange(caret.current, caret.current);
    caret.current = undefined;
  });

  function handleType({ target, nativeEvent }: SyntheticEvent) {
    const { value: typed, selectionStart } = target as HTMLInputElement;
    const { isComposing, inputType } = nativeEvent as InputEvent;
    const text = plainDigits(typed);
    const position = selectionStart ?? text.length;
    const before = text.slice(0, position);
    setComposed(isComposing ? typed : undefined);
    if (!isComposing) {
      // Deleting passes over the fixed characters; typing goes to the next digit.
      caret.current = inputType?.startsWith("delete")
        ? before.replace(/[^\d_]+$/, "").length
        : digitPosition(mask, digitsBefore(before, mask).length);
    }
    enter(typedDigits(text, position, mask));
  }

  function enter(next: string) {
    const seconds = maskedSeconds(fillMask(mask, next), units);
    setEntry({ value: seconds, mask, units, digits: next });
    onChange(seconds);
  }

  return (
    <TitledInput
      title={titleOf(component)}
      value={composed ?? fillMask(mask, digits)}
      disabled={disabled}
      onChange={handleType}
      onCompositionEnd={(event) => composed !== undefined && handleType(event)}
      // Typing goes over the digits behind the caret, and a tap mostly lands behind the last one, or between two zeros.
      onClick={({ target }) => {
        if (!(target instanceof HTMLInputElement)) return;
        const { value: text, selectionStart } = target;
        if (selectionStart === text.length) target.select();
        else if (!value) target.setSelectionRange(partAt(text, selectionStart ?? 0), text.length);
      }}
      onBlur={() => {
        // A composition may still be open, whose text has no places for hours and minutes.
        setComposed(undefined);
        if (digits.includes("_")) enter(settledDigits(fillMask(mask, digits)));
      }}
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
