/*
 * Draws a right-aligned decimal text box that keeps no state: the parent passes `text` in and gets
 * each edit back through `onType`.
 */
import { InputAdornment } from "@mui/material";
import FieldInput from "../FieldInput";
import { numberHelp } from "../text/numberHelp";
import { selectAmount } from "./selectAmount";

type AmountInputProps = {
  /**
   * Shown behind the number and also the box's accessible name, which tells the "FT" and "IN"
   * boxes of a length apart.
   */
  unit: string;
  text: string;
  /**
   * Gets the raw text, not a number, so an unfinished "72." can stay in the box while somebody
   * types.
   */
  onType: (text: string) => void;
};

/** A number with its unit behind it. */
export default function AmountInput({ unit, text, onType }: AmountInputProps) {
  // The props from `numberHelp` are spread before the placeholder, handlers and `slotProps`, so
  // those set here win if both name the same one.
  return (
    <FieldInput
      value={text}
      {...numberHelp(text, { unit, isAmount: true })}
      // A real 0 would stay beside what is typed: 81 would become 810.
      placeholder="0"
      onChange={(event) => onType(event.target.value)}
      onMouseDown={selectAmount}
      slotProps={{
        htmlInput: {
          inputMode: "decimal",
          "aria-label": unit,
          style: { textAlign: "right", fontSize: "120%", height: "1.4375rem" },
        },
        input: {
          endAdornment: (
            <InputAdornment position="end" disablePointerEvents>
              {unit}
            </InputAdornment>
          ),
        },
      }}
    />
  );
}
