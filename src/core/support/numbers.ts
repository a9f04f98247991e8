import numeral from "numeral";
import { spokenLanguage } from "./spokenLanguage";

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
 * The number that somebody typed, or NaN. "70,5" and "1.234,5" are how many languages write 70.5 and 1234.5; only
 * "1,234" depends on who writes it.
 */
export function typedNumber(text: string, language = spokenLanguage.code): number {
  const plain = Number(text);
  if (!Number.isNaN(plain)) return plain;
  const compact = text
    .replace(/[٠-٩۰-۹]/g, (digit) => String(digit.charCodeAt(0) & 15))
    .replace(/[\s'’]/g, "");
  const [, sign = "", whole = "", group, mark, decimals] =
    /^([-+]?)(\d{1,3}(?:([.,٬])\d{3}(?:\3\d{3})*)?|\d+)(?:([.,٫])(\d*))?$/.exec(compact) ?? [];
  if (!whole || (mark && mark === group)) return Number.NaN;
  const isSingleComma = !mark && /^\d+,\d{3}$/.test(whole);
  if (isSingleComma && (whole.startsWith("0") || writesDecimalComma(language))) {
    return Number(sign + whole.replace(",", "."));
  }
  return Number(`${sign}${whole.replace(/\D/g, "")}.${decimals || 0}`);
}

function writesDecimalComma(language: string): boolean {
  return new Intl.NumberFormat(language).format(0.5).includes(",");
}

/** Whole numbers stay as they are, however large. */
export function rounded(value: number, decimals: number): number {
  if (Number.isInteger(value)) return value;
  const factor = 10 ** decimals;
  return Math.round(value * factor) / factor;
}
