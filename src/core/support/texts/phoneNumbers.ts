import {
  getCountryCallingCode,
  isSupportedCountry,
  type PhoneNumber,
  parsePhoneNumberFromString,
} from "libphonenumber-js/min";
import { justDigits } from "../numbers/digits";
import { plainDigits } from "../numbers/plainDigits";
import { isInternational, processInternationalCodes } from "./dialCodes";

// Apart from `dialCodes`, because the number plans of all countries weigh more than the whole sign-in page may.

/** The parsed number, the empty text for no text, or undefined when the text is no phone number. */
export function asPhoneNumber(text?: string | null): PhoneNumber | "" | undefined {
  if (!text) return "";
  return parsePhoneNumberFromString(isInternational(text) ? text : processInternationalCodes(text));
}

export function isPhoneNumber(text: string): boolean {
  const number = asPhoneNumber(plainDigits(text));
  // No American number begins with "0" or "1": "06 12 34 56 78" is from France.
  return number ? number.isPossible() && !/^\+1[01]/.test(number.number) : false;
}

/** In international notation; a text that is no phone number stays as it is. */
export function asPhoneNumberString(text: string): string {
  const number = asPhoneNumber(text);
  return number ? number.formatInternational() : text;
}

/** A country's code without an area, which the one in lists of countries can hold: Jamaica's is "+1 876" there. */
export const callingCodeOf = (country: string): string | undefined =>
  isSupportedCountry(country) ? `+${getCountryCallingCode(country)}` : undefined;

/** Some people leave only the "+" away. */
const isWithCode = (digits: string) =>
  digits.startsWith("00") || (digits.length !== 10 && parsePhoneNumberFromString(`+${digits}`)?.isValid());

/**
 * Whether a number without its "+" begins with a country code, its own (`dialCode`) or another. What is a number at home,
 * too, as "48 362 12 34" in Poland, stays there.
 */
export function hasOnlyPlusMissing(text: string, dialCode: string): boolean {
  const digits = justDigits(text);
  const isOwnCode = dialCode !== "" && digits.startsWith(justDigits(dialCode));
  // Danish numbers have ten digits with their code, as American ones without it.
  const isWhole = isOwnCode ? parsePhoneNumberFromString(`+${digits}`)?.isValid() : isWithCode(digits);
  if (digits.startsWith("0") || !isWhole) return false;
  const atHome = parsePhoneNumberFromString(dialCode + digits);
  if (!atHome?.isValid()) return true;
  // German numbers can be that long, but hardly one is. The "1" before an American one is no part of it.
  return isOwnCode && (digits.length > 11 || atHome.nationalNumber !== digits);
}

/**
 * The same for a number that somebody types. One digit too many makes many a British or American number read as a
 * foreign one with eleven; those with their code and twelve begin with no "1".
 */
export function isTypedWithCode(text: string, dialCode: string): boolean {
  const digits = justDigits(text);
  const mayBeMeant = digits.startsWith(justDigits(dialCode)) || /^[2-9]\d{11}/.test(digits);
  return mayBeMeant && hasOnlyPlusMissing(text, dialCode);
}

/**
 * A number as address books hold it, in international form. Without a country code, as "0171 …" or "212 555 0123", it is
 * one of the country of `own`.
 */
export function asDialledFrom(own: string | null | undefined, text: string): string {
  // A keypad that begins with "+" leaves it before the zero of a national number, too.
  const typed = text.trim().replace(/^\+\s*(?=0)/, "");
  const home = asPhoneNumber(own);
  const code = home ? home.countryCallingCode : undefined;
  // In North America a zero leads abroad only. Elsewhere ten digits are no American number.
  const isNational =
    code !== undefined &&
    code !== "1" &&
    (/^\(?0(?!0)/.test(typed) || (!isInternational(typed) && !isWithCode(justDigits(typed))));
  const number = isNational
    ? parsePhoneNumberFromString(typed, { defaultCallingCode: code })
    : (typed.includes("(0)") && asPhoneNumber(typed)) || undefined;
  return number?.isPossible()
    ? number.formatInternational()
    : processInternationalCodes(typed).replace(/^\+\s+/, "+");
}
