import { type PhoneNumber, parsePhoneNumberFromString } from "libphonenumber-js/min";
import { Util } from "./Util";

// Apart from `Util`, because the number plans of all countries weigh more than the whole sign-in page may.

/** The parsed number, the empty text for no text, or undefined when the text is no phone number. */
export function asPhoneNumber(text?: string | null): PhoneNumber | "" | undefined {
  if (!text) return "";
  return parsePhoneNumberFromString(Util.isInternational(text) ? text : Util.processInternationalCodes(text));
}

/** In international notation; a text that is no phone number stays as it is. */
export function asPhoneNumberString(text: string): string {
  const number = asPhoneNumber(text);
  return number ? number.formatInternational() : text;
}
