import { InputAdornment } from "@mui/material";
import FieldInput from "../FieldInput";

export type AmountInputProps = {
  unit: string;
  text: string;
  onType: (text: string) => void;
};

/** A number with its unit behind it. */
export default function AmountInput({ unit, text, onType }: AmountInputProps) {
  return (
    <FieldInput
      value={text}
      onChange={(event) => onType(event.target.value)}
      slotProps={{
        htmlInput: {
          inputMode: "decimal",
          "aria-label": unit,
          style: { textAlign: "right", fontSize: "120%" },
        },
        input: { endAdornment: <InputAdornment position="end">{unit}</InputAdornment> },
      }}
    />
  );
}
