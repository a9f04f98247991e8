import { Box, InputAdornment, TextField, type TextFieldProps } from "@mui/material";
import { justDigits } from "../../../core/support/numbers/digits";
import { isInternational } from "../../../core/support/texts/dialCodes";
import { hasOnlyPlusMissing, isTypedWithCode } from "../../../core/support/texts/phoneNumbers";
import { say } from "../../../locales/say";
import { CountryCodes } from "../CountryCodes";
import { useFollowedState } from "../useFollowedState";

type Props = Omit<TextFieldProps, "value" | "onChange" | "slotProps"> & {
  /** The whole number, with its country code. */
  value: string;
  onChange: (number: string) => void;
  /** Country to start with, as "us". */
  country: string;
  /**
   * The number is shown once more, with its country, before it counts. So one that is too long for a country that nobody
   * chose may be taken for one from abroad.
   */
  isConfirmed?: boolean;
  isInvalid?: boolean;
};

/** A number that was stored without its country has no code until somebody says it. */
type Typed = {
  code: string;
  local: string;
  /** Nobody said the country: the field began with the one at home, or a digit too many may have led abroad. */
  codeFrom?: "home" | "digits";
};

/** Half a number at home can read as a whole one from abroad. */
const longestAtHome = 10;

const dialCodeOf = (code: string) => CountryCodes.codes.find((row) => row.code === code)?.dialCode ?? "";

/** A number with its country code, as it stands beside that. */
function besideCode(number: string, home: string): Typed {
  const code = CountryCodes.matchCountry(number)?.code ?? home;
  return { code, local: number.replace(dialCodeOf(code), "").trim() };
}

/** What was typed with its country code stands beside that once it is left. */
function settled(typed: Typed): Typed {
  const { code, local, codeFrom } = typed;
  if (isInternational(local)) return besideCode(local, code);
  const mayBeFromAbroad = codeFrom === "home" && justDigits(local).length > longestAtHome;
  const isWithCode = mayBeFromAbroad ? hasOnlyPlusMissing : isTypedWithCode;
  const isWhole = code && isWithCode(local, dialCodeOf(code));
  if (!isWhole) return typed;
  const isOneTooMany = mayBeFromAbroad && justDigits(local).length === longestAtHome + 1;
  return { ...besideCode(`+${local.trim()}`, code), codeFrom: isOneTooMany ? "digits" : undefined };
}

function numberOf(typed: Typed): string {
  if (typed.local === "" || typed.code === "" || isInternational(typed.local)) return typed.local;
  const { code, local } = settled(typed);
  return `${dialCodeOf(code)} ${local}`;
}

/** However people dial abroad. In Turin "011" begins a number at home. */
const withPlus = (local: string, dialCode: string) =>
  local.replace(dialCode === "+1" ? /^\s*(00|011)\s*(?=[1-9])/ : /^\s*00\s*(?=[1-9])/, "+");

/** A phone number of any country: the country on the left, the number as people write it at home. */
export default function PhoneNumberInput(given: Props) {
  const { value, onChange, country, isConfirmed, onBlur, isInvalid, ...props } = given;
  const home = country.toUpperCase();
  const [typed, setTyped] = useFollowedState<string, Typed>(value, (number, former) => {
    if (former && numberOf(former) === number) return former;
    if (number === "") return { code: home, local: "", codeFrom: isConfirmed ? "home" : undefined };
    if (isInternational(number)) return besideCode(number, home);
    if (hasOnlyPlusMissing(number, dialCodeOf(home))) return besideCode(`+${number.trim()}`, home);
    return { code: "", local: number };
  });
  // A number reads from the left in every language, its country code first.
  const isMirrored = document.dir === "rtl";

  const change = (next: Typed) => {
    setTyped(next);
    onChange(numberOf(next));
  };
  const handleNumber = (text: string) => {
    // Whoever was led abroad by mistake empties the field, or types over all of it.
    const isAnew = text === "" || (text.length === 1 && typed.local.length > 2);
    if (isAnew && typed.codeFrom === "digits") {
      change({ code: home, local: text, codeFrom: "home" });
      return;
    }
    const local = withPlus(text, dialCodeOf(typed.code));
    const country = isInternational(local) ? CountryCodes.matchCountry(local) : undefined;
    change({ ...typed, code: country?.code ?? (typed.code || home), local });
  };
  const atRest = settled(typed);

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
        if (atRest !== typed) change(atRest);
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
                {dialCodeOf(atRest.code) || "+?"} <small aria-hidden>▾</small>
                <select
                  aria-label={say("phone.country", "Country")}
                  disabled={props.disabled}
                  value={atRest.code}
                  onChange={({ target }) => change({ code: target.value, local: atRest.local })}
                  style={{ position: "absolute", inset: -8, opacity: 0, cursor: "pointer" }}
                >
                  {atRest.code === "" && <option value="" />}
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
