import { justDigits } from "../numbers/digits";

export const cleanNumber = (text: string): string => `+${text.replace(/[^\d\s-]/g, "")}`;

export const isInternational = (text: string): boolean => text.startsWith("+");

export const addPrefix = (prefix: string, number: string): string =>
  prefix + justDigits(number).replace(/^0+/, "");

/** Gives a number as people write it its "+" and country code. One that has its "+" is complete. */
export function processInternationalCodes(text: string): string {
  const number = ["00", "011", "010", "001"].reduce(
    (rest, prefix) => (rest.startsWith(prefix) ? `+${rest.slice(prefix.length)}` : rest),
    text.trimStart(),
  );
  if (isInternational(number)) return number;
  return justDigits(number).length === 10 ? `+1 ${number}` : `+${number}`;
}
