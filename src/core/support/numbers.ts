import numeral from "numeral";

// Number patterns of stored documents ("0,0.00") mean the same in every language.
numeral.locale("en");

/** The smallest amount that numeral can write; its own text for less is "NaN". */
const smallest = 1e-6;

export function formatNumber(value: number, pattern: string): string {
  const isShown = Number.isFinite(value) && Math.abs(value) >= smallest;
  const amount = isShown ? value : 0;
  if (!pattern.includes(":")) return numeral(amount).format(pattern);
  // Of a time, numeral takes the hours down and rounds the seconds up to 60.
  const seconds = Math.round(amount);
  return `${seconds < 0 ? "-" : ""}${numeral(Math.abs(seconds)).format(pattern)}`;
}

/**
 * The number that somebody typed, or NaN. "70,5" is how many languages write 70.5; groups of three digits, as in
 * "12,345", come from number patterns.
 */
export function typedNumber(text: string): number {
  const plain = Number(text);
  if (!Number.isNaN(plain)) return plain;
  const isGrouped = /^\s*-?[1-9]\d{0,2}(,\d{3})+(\.\d+)?\s*$/.test(text);
  return Number(isGrouped ? text.replaceAll(",", "") : text.replace(",", "."));
}

/** Whole numbers stay as they are, however large. */
export function rounded(value: number, decimals: number): number {
  if (Number.isInteger(value)) return value;
  const factor = 10 ** decimals;
  return Math.round(value * factor) / factor;
}

export { numeral };
