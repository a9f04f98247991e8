import { Box, InputAdornment, TextField, type TextFieldProps } from "@mui/material";
import { isInternational } from "../../../core/support/texts/dialCodes";
import { say } from "../../../locales/say";
import { CountryCodes } from "../CountryCodes";
import { useFollowedState } from "../useFollowedState";

type Props = Omit<TextFieldProps, "value" | "onChange" | "slotProps"> & {
  /** The whole number, with its country code. */
  value: string;
  onChange: (number: string) => void;
  /** Country to start with, as "us". */
  country: string;
  isInvalid?: boolean;
};

/** A number that was stored without its country has no code until somebody says it. */
type Typed = { code: string; local: string };

const dialCodeOf = (code: string) => CountryCodes.codes.find((row) => row.code === code)?.dialCode ?? "";

const numberOf = ({ code, local }: Typed) =>
  local === "" || code === "" || isInternational(local) ? local : `${dialCodeOf(code)} ${local}`;

/** However people dial abroad. In Turin "011" begins a number at home. */
const withPlus = (local: string, dialCode: string) =>
  local.replace(dialCode === "+1" ? /^\s*(00|011)\s*(?=[1-9])/ : /^\s*00\s*(?=[1-9])/, "+");

/** A phone number of any country: the country on the left, the number as people write it at home. */
export default function PhoneNumberInput({ value, onChange, country, onBlur, isInvalid, ...props }: Props) {
  const home = country.toUpperCase();
  const [typed, setTyped] = useFollowedState<string, Typed>(value, (number, former) => {
    if (former && numberOf(former) === number) return former;
    if (!isInternational(number)) return { code: number === "" ? home : "", local: number };
    const code = CountryCodes.matchCountry(number)?.code ?? home;
    return { code, local: number.replace(dialCodeOf(code), "").trim() };
  });
  const dialCode = dialCodeOf(typed.code);
  // A number reads from the left in every language, its country code first.
  const isMirrored = document.dir === "rtl";

  const change = (next: Typed) => {
    setTyped(next);
    onChange(numberOf(next));
  };
  const handleNumber = (text: string) => {
    const local = withPlus(text, dialCode);
    const country = isInternational(local) ? CountryCodes.matchCountry(local) : undefined;
    change({ code: country?.code ?? (typed.code || home), local });
  };
  const atHome = isInternational(typed.local) ? typed.local.replace(dialCode, "").trim() : typed.local;

  return (
    <TextField
      type="tel"
      name="mobile"
      autoComplete="tel"
      fullWidth
      {...props}
      value={typed.local}
      onChange={({ target }) => handleNumber(target.value)}
      onBlur={(event) => {
        // The code stands beside it by now.
        if (atHome !== typed.local) change({ ...typed, local: atHome });
        onBlur?.(event);
      }}
      slotProps={{
        inputLabel: { shrink: true },
        htmlInput: { style: { textAlign: "left" }, "aria-invalid": isInvalid },
        input: {
          style: isMirrored ? { flexDirection: "row-reverse" } : undefined,
          startAdornment: (
            <InputAdornment position="start" dir="ltr" style={isMirrored ? { marginLeft: 14 } : undefined}>
              {/* The list names the countries; the field has room for the code alone. */}
              <Box
                sx={{
                  position: "relative",
                  color: "text.primary",
                  "&:has(:focus-visible)": { outline: "2px solid #1967d2", outlineOffset: "4px" },
                }}
              >
                {dialCode || "+?"} <small aria-hidden>▾</small>
                <select
                  aria-label={say("phone.country", "Country")}
                  disabled={props.disabled}
                  value={typed.code}
                  onChange={({ target }) => change({ code: target.value, local: atHome })}
                  style={{ position: "absolute", inset: -8, opacity: 0, cursor: "pointer" }}
                >
                  {typed.code === "" && <option value="" />}
                  {CountryCodes.codes
                    .filter((row) => row.dialCode)
                    .toSorted((a, b) => Number(b.code === home) - Number(a.code === home))
                    .map((row) => (
                      <option key={row.code} value={row.code}>
                        {row.name} {row.dialCode}
                      </option>
                    ))}
                </select>
              </Box>
            </InputAdornment>
          ),
        },
      }}
    />
  );
}
