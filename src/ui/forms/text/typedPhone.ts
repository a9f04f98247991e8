import { justDigits } from "../../../core/support/numbers/digits";
import { plainDigits } from "../../../core/support/numbers/plainDigits";
import { isInternational } from "../../../core/support/texts/dialCodes";
import { callingCodeOf, hasOnlyPlusMissing, isTypedWithCode } from "../../../core/support/texts/phoneNumbers";
import { CountryCodes } from "../CountryCodes";

/** A phone number as somebody typed it, and the country they chose for it. One that was stored without its country has "". */
export type TypedPhone = { text: string; country?: string };

export type MeantPhone = {
  /** Its country, or "" where nobody can tell. */
  country: string;
  /** The country code that stands before what was typed, unless that has it already. */
  before: string;
  /** The whole number. */
  number: string;
};

/** Half an American number can read as a whole one from abroad. */
const americanLength = 10;

const dialCodeOf = (country: string) =>
  CountryCodes.codes.find(({ code }) => code === country)?.dialCode ?? "";

/** However people dial abroad. In Turin "011" begins a number at home. Some write "(+49) 171 5550100". */
const withPlus = (text: string, callingCode: string) =>
  text.replace(callingCode === "+1" ? /^\D*(\+|00|011)\s*(?=[1-9])/ : /^\D*(\+|00)\s*(?=[1-9])/, "+");

/**
 * The number that somebody means. Whoever chose no country is at `home`, unless they typed another one's code.
 * `isConfirmed`: they see the number once more, with its country, before it counts. So one that is too long for `home` may
 * be taken for one from abroad that lacks its "+".
 */
export function meantPhone(
  { text, country: chosen }: TypedPhone,
  home: string,
  isConfirmed = false,
): MeantPhone {
  const country = chosen ?? home.toUpperCase();
  const dialCode = dialCodeOf(country);
  if (country === "" || text.trim() === "") return { country, before: dialCode, number: text.trim() };

  const callingCode = callingCodeOf(country) ?? dialCode;
  // A copied number can have invisible signs around it.
  const typed = withPlus(plainDigits(text).replace(/\p{Cf}/gu, ""), callingCode);
  const { length } = justDigits(typed);
  const mayBeFromAbroad = isConfirmed && chosen === undefined && length > americanLength;
  const isWithCode = mayBeFromAbroad ? hasOnlyPlusMissing : isTypedWithCode;
  if (isInternational(typed) || isWithCode(typed, dialCode)) {
    const number = typed.replace(/^\D*/, "+");
    // Canada has the code of the USA.
    const said = number.startsWith(callingCode) ? chosen : undefined;
    return { country: said ?? CountryCodes.matchCountry(number)?.code ?? "", before: "", number };
  }
  // Jamaica's code is "+1 876", and its numbers are written with the "876", too.
  const before = length >= americanLength ? callingCode : dialCode;
  return { country, before, number: `${before} ${typed}` };
}

/** A whole number, as it stands beside its country code. Some people write "(49) 171 5550100". */
function besideCode(number: string): TypedPhone {
  const country = CountryCodes.matchCountry(number);
  if (!country) return { text: number };
  const code = [...justDigits(country.dialCode)].join("\\D*");
  return { country: country.code, text: number.replace(new RegExp(`^\\+\\D*${code}[^\\d(]*`), "") };
}

/** A stored number, as people see it in its field. */
export function storedPhone(number: string, home: string): TypedPhone {
  if (number === "") return { text: "" };
  if (isInternational(number)) return besideCode(number);
  const isWhole = hasOnlyPlusMissing(number, dialCodeOf(home.toUpperCase()));
  return isWhole ? besideCode(number.replace(/^\D*/, "+")) : { text: number, country: "" };
}

/** The same number in the country that somebody chooses, in place of the one whose code they typed. */
export function inCountry({ text }: TypedPhone, country: string): TypedPhone {
  const next = { text, country };
  const meant = meantPhone(next, country);
  return meant.country === country ? next : { ...besideCode(meant.number), country };
}
