import { Box, InputAdornment, TextField } from "@mui/material";
import { type ReactNode, useState } from "react";
import { say } from "../../locales/say";
import { CountryCodes } from "../../ui/forms/CountryCodes";

type Props = {
  /** The whole number, with its country code; taken when the field first shows. */
  value: string;
  onChange: (number: string) => void;
  /** Country to start with, as "us". */
  country: string;
  label: ReactNode;
  disabled?: boolean;
};

const byCode = (code: string) => CountryCodes.codes.find((row) => row.code === code);

/** A phone number of any country: the country on the left, the number as people write it at home. */
export default function PhoneNumberInput({ value, onChange, country, label, disabled }: Props) {
  const [code, setCode] = useState(() => CountryCodes.matchCountry(value)?.code ?? country.toUpperCase());
  const [local, setLocal] = useState(() => value.replace(byCode(code)?.dialCode ?? "", "").trim());
  const dialCode = byCode(code)?.dialCode ?? "";
  // A number reads from the left in every language, its country code first.
  const isMirrored = document.dir === "rtl";

  const report = (text: string, dial: string) => {
    if (text === "") onChange("");
    else onChange(text.startsWith("+") ? text : `${dial} ${text}`);
  };

  const handleNumber = (text: string) => {
    setLocal(text);
    const typedCountry = text.startsWith("+") ? CountryCodes.matchCountry(text) : undefined;
    if (typedCountry) setCode(typedCountry.code);
    report(text, dialCode);
  };

  const handleCountry = (chosen: string) => {
    const number = local.startsWith("+") ? local.replace(dialCode, "").trim() : local;
    setCode(chosen);
    setLocal(number);
    report(number, byCode(chosen)?.dialCode ?? "");
  };

  return (
    <TextField
      type="tel"
      name="mobile"
      autoComplete="tel"
      fullWidth
      disabled={disabled}
      label={label}
      value={local}
      onChange={({ target }) => handleNumber(target.value)}
      slotProps={{
        inputLabel: { shrink: true },
        htmlInput: { style: { textAlign: "left" } },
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
                {dialCode} <small aria-hidden>▾</small>
                <select
                  aria-label={say("phone.country", "Country")}
                  disabled={disabled}
                  value={code}
                  onChange={({ target }) => handleCountry(target.value)}
                  style={{ position: "absolute", inset: -8, opacity: 0, cursor: "pointer" }}
                >
                  {CountryCodes.codes
                    .filter((row) => row.dialCode)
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
