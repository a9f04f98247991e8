import numeral from "numeral";
import { writersLocale } from "../platform/writersLocale";
import { plainDigits } from "./plainDigits";

// Number patterns of stored documents ("0,0.00") mean the same in every language.
numeral.locale("en");

/** The smallest amount that numeral can write; its own text for less is "NaN". */
const smallest = 1e-6;

/** Longer patterns ask for more decimals than there are. */
const longestPattern = 50;

export type Marks = { group: string; decimal: string };

/** As patterns have them: what is stored means the same to readers of every language. */
export const storedMarks: Marks = { group: ",", decimal: "." };

const marks = new Map<string, Marks>();

/** How the person at this device writes "," and "." of an English number. */
function ownMarks(): Marks {
  const locale = writersLocale();
  let known = marks.get(locale);
  if (!known) {
    const parts = new Intl.NumberFormat(`${locale}-u-nu-latn`).formatToParts(12345.6);
    const mark = (type: keyof Marks) => parts.find((part) => part.type === type)?.value ?? "";
    known = { group: mark("group"), decimal: mark("decimal") };
    marks.set(locale, known);
  }
  return known;
}

/** A number by a stored pattern, for people to read where no other marks are given. */
export function formatNumber(value: number, stored: string, given?: Marks): string {
  const pattern = stored.slice(0, longestPattern);
  const isShown = Number.isFinite(value) && Math.abs(value) >= smallest;
  const amount = isShown ? value : 0;
  if (!pattern.includes(":")) {
    return withMarks(numeral(amount).format(pattern), given);
  }
  // Of a time, numeral takes the hours down and rounds the seconds up to 60.
  const seconds = Math.round(amount);
  return `${seconds < 0 ? "-" : ""}${numeral(Math.abs(seconds)).format(pattern)}`;
}

/** An English number, as the person at this device writes it where no other marks are given. */
export const withMarks = (english: string, { group, decimal }: Marks = ownMarks()): string =>
  english.replace(/[.,](?=\d)/g, (mark) => (mark === "," ? group : decimal));

const ownDecimalMark = () => ownMarks().decimal;

/** In thousands, in thousands and lakhs ("1,20,000"), or without groups. */
const number =
  /^([-+]?)([1-9]\d{0,2}(?:([.,٬\s'’])\d{3}(?:\3\d{3})*)|[1-9]\d?(?:,\d\d)+,\d{3}|\d*)(?:([.,٫])(\d*))?$/;

/**
 * What somebody typed as a number, in the notation of machines: "1.200" is 1200 where decimals have a comma, and 1.2
 * elsewhere. Other text stays as it is.
 */
export function settledNumber(typed: string, decimalMark = ownDecimalMark()): string {
  const plain = plainDigits(typed.trim())
    // Marks of the writing direction come with a copied number.
    .replace(/\p{Cf}/gu, "")
    .replace("−", "-")
    .replaceAll("،", ",");
  const [, sign, whole = "", group, mark, decimals = ""] = number.exec(plain) ?? [];
  if ((!whole && !decimals) || (mark && whole.includes(mark))) return typed;
  const [first, ...groups] = whole.split(/\D/);
  // Without its last zeros, "1.200" doesn't look like thousands to a reader elsewhere.
  if (group === decimalMark && !mark && groups.length === 1) {
    return String(Number(`${sign}${first}.${groups[0]}`));
  }
  return `${sign}${first}${groups.join("")}${decimals && `.${decimals}`}`;
}

/**
 * The number that a field for numbers is given, in the notation of machines: "1.500 min" in one for minutes, too. Nothing
 * for a text that is no number.
 */
export function typedNumber(text: string, unit = ""): string | undefined {
  const settled = settledNumber(withoutUnit(text, unit));
  return !text.trim() || (settled && Number.isFinite(Number(settled))) ? settled : undefined;
}

function withoutUnit(text: string, unit: string): string {
  const [typed, own] = [text, unit].map((part) => plainDigits(part.trim())) as [string, string];
  return own && typed.toLowerCase().endsWith(own.toLowerCase()) ? typed.slice(0, -own.length).trim() : typed;
}

/** How a text was understood that people elsewhere mean otherwise: "1.200" is "= 1200", or "= 1.2". */
export function meaningOf(text: string, unit = ""): string | undefined {
  const typed = withoutUnit(text, unit);
  const [some, others] = [".", ","].map((mark) => Number(settledNumber(typed, mark)));
  if (Number.isNaN(some) || some === others) return undefined;
  const amount = Number(settledNumber(typed));
  // "1.125" would say no more than before.
  const shown = rounded(amount, 2);
  return `${shown === amount ? "=" : "≈"} ${typeableNumber(String(shown))}`;
}

/** Longer ones are infinite. */
const longestNumber = 400;

/**
 * The number that a stored text stands for, or NaN. Older entries are stored as they were typed: a comma before three
 * last digits was a thousands mark, any other one a decimal mark.
 */
export function storedNumber(stored: string): number {
  if (stored.length > longestNumber) return Number.NaN;
  const number = Number(stored);
  return Number.isNaN(number) ? Number(settledNumber(stored, ".")) : number;
}

/** A text that may be anything stays as typed, unless it would be read as another number: a German's "1.200". */
export function unmistakable(typed: string): string {
  const settled = settledNumber(typed);
  return storedNumber(typed) === Number(settled) ? typed : settled;
}

/** A stored number as the person at this device would type it. */
export function typeableNumber(stored: string): string {
  const isNumber = stored.trim() && !Number.isNaN(storedNumber(stored));
  return isNumber ? settledNumber(stored, ".").replace(".", ownDecimalMark()) : stored;
}

/** Whole numbers stay as they are, however large. */
export function rounded(value: number, decimals: number): number {
  if (Number.isInteger(value)) return value;
  const factor = 10 ** decimals;
  return Math.round(value * factor) / factor;
}
