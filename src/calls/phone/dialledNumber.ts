import { addPrefix, cleanNumber } from "../../core/support/texts/dialCodes";
import { asDialledFrom } from "../../core/support/texts/phoneNumbers";
import { CountryCodes, type DialCodeRow } from "../../ui/forms/CountryCodes";

type DialledNumber = {
  /** As it was typed. */
  working: string;
  /** As it is shown and called. */
  shown: string;
  country?: DialCodeRow;
};

/** What a menu entry leaves in the address when it names no number. */
const placeholder = ":destination";

function recognised(working: string): DialledNumber {
  const shown = cleanNumber(working);
  return { working, shown, country: CountryCodes.matchCountry(shown) };
}

/** `own` is the caller's number, whose country serves where the destination names none. */
export function startNumber(destination?: string, own?: string | null): DialledNumber {
  if (!destination || destination === placeholder) return { working: "+", shown: "+" };
  return recognised(asDialledFrom(own, destination));
}

export function withKey(number: DialledNumber, key: string): DialledNumber {
  const working = number.working + key;
  return number.country ? { ...number, working, shown: working } : recognised(working);
}

/** The leading "+" stays. */
export const withoutLast = ({ working }: DialledNumber): DialledNumber =>
  recognised(working.length > 1 ? working.slice(0, -1) : working);

/** Takes the place of a number that has a country, and goes before one that has none. */
export const withCountry = ({ country, shown }: DialledNumber, { dialCode }: DialCodeRow): DialledNumber =>
  recognised(country ? dialCode : addPrefix(dialCode, shown));
