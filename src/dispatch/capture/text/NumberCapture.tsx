import { InputAdornment } from "@mui/material";
import { meaningOf, typeableNumber } from "../../../core/support/numbers/numbers";
import { selectAmount } from "../../../ui/forms/measures/selectAmount";
import { asText } from "../../../ui/forms/text/asText";
import { useTypedNumber } from "../../../ui/forms/text/useTypedNumber";
import type { CaptureControlProps } from "../CaptureControlProps";
import { titleOf } from "../CaptureProperty";
import TitledInput from "../TitledInput";

/**
 * A number, with a label before it ("number") or its unit behind it ("measure"). Any other text, as "120/80", stays as
 * typed.
 */
export default function NumberCapture({ component, value, onChange, disabled }: CaptureControlProps) {
  const { as, label, base } = component.$capture ?? {};
  const isMeasure = as === "measure";
  const unit = isMeasure ? base : label;
  const stored = asText(value);
  const [typed, type] = useTypedNumber(stored, (settled, text) => onChange(settled ?? text), unit);
  // An emptied field stores an empty text: a 0 behind it is the default.
  const text = typed || typeableNumber(stored);
  return (
    <TitledInput
      title={titleOf(component)}
      value={text}
      disabled={disabled}
      helperText={meaningOf(text, unit)}
      onChange={(event) => type(event.target.value)}
      onMouseDown={selectAmount}
      slotProps={{
        htmlInput: {
          inputMode: "decimal",
          style: {
            textAlign: "right",
            // As high as other fields, so that label, number and unit stand on one line.
            height: "1.4375rem",
            ...(isMeasure ? { fontSize: "1.2em" } : { fontSize: "1.5em", fontFamily: "monospace" }),
          },
        },
        input: {
          startAdornment: !isMeasure && label && (
            <InputAdornment position="start" dir="auto" disablePointerEvents>
              {label}
            </InputAdornment>
          ),
          endAdornment: isMeasure && base && (
            <InputAdornment position="end" disablePointerEvents>
              {base}
            </InputAdornment>
          ),
        },
      }}
    />
  );
}
