/*
 * Turns a country code into the name that `sayCountry` gives, or into "Unknown" where `dialCodes`
 * lacks the code.
 */
import { say, sayCountry } from "../../../locales/say";
import { dialCodes } from "../../../ui/forms/dialCodes";

const names = new Map(dialCodes.map(([code, name]) => [code, name]));

export function nameFromCode(code: string): string {
  const english = names.get(code);
  return english ? sayCountry(code, english) : say("country.unknown", "Unknown");
}
