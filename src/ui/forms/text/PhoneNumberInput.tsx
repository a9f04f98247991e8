import { Box, InputAdornment, TextField, type TextFieldProps } from "@mui/material";
import { useRef } from "react";
import { FormattedMessage } from "react-intl";
import { say } from "../../../locales/say";
import { CountryCodes } from "../CountryCodes";
import { inCountry, type MeantPhone, type TypedPhone } from "./typedPhone";

type Props = Omit<TextFieldProps, "value" | "onChange" | "slotProps" | "helperText"> & {
  typed: TypedPhone;
  /** What `meantPhone` makes of it. */
  meant: MeantPhone;
  onChange: (typed: TypedPhone) => void;
  /** Country that the list begins with, as "us". */
  home: string;
  /** For a number that is still being typed, of which `error` says nothing yet. */
  isInvalid?: boolean;
};

/** A phone number of any country, as people write it: with its country code, or beside it. */
export default function PhoneNumberInput(given: Props) {
  const { typed, meant, onChange, home, isInvalid = given.error, ...props } = given;
  const { country, before } = meant;
  const field = useRef<HTMLInputElement>(null);
  const isAtHome = (code: string) => code === home.toUpperCase();
  // A number reads from the left in every language, its country code first.
  const isMirrored = document.dir === "rtl";

  return (
    <TextField
      type="tel"
      name="mobile"
      autoComplete="tel"
      fullWidth
      {...props}
      inputRef={field}
      value={typed.text}
      helperText={
        props.error && (
          <FormattedMessage
            id="field.not-a-phone"
            defaultMessage="Please enter the whole number, with its country code."
          />
        )
      }
      onChange={({ target }) => onChange({ text: target.value, country: typed.country || undefined })}
      slotProps={{
        inputLabel: { shrink: true },
        formHelperText: { role: "alert" },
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
                {before || country || "+?"} <small aria-hidden>▾</small>
                <select
                  aria-label={say("phone.country", "Country")}
                  disabled={props.disabled}
                  value={country}
                  onChange={({ target }) => onChange(inCountry(typed, target.value))}
                  // Who comes here by Tab types the number at once. No country begins with a digit.
                  onKeyDown={({ key, ctrlKey, metaKey }) => {
                    if (!typed.text && !ctrlKey && !metaKey && /^[\d+(]$/.test(key)) field.current?.focus();
                  }}
                  style={{ position: "absolute", inset: -8, opacity: 0, cursor: "pointer" }}
                >
                  {country === "" && <option value="" />}
                  {CountryCodes.codes
                    .filter((row) => row.dialCode)
                    .toSorted((a, b) => Number(isAtHome(b.code)) - Number(isAtHome(a.code)))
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
