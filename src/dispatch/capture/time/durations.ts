/** Whole seconds in units of so many seconds each; the first unit takes whatever there is. */
export function splitSeconds(seconds: unknown, units: readonly number[]): number[] {
  let rest = Math.floor(Number(seconds) || 0);
  return units.map((unit) => {
    const amount = Math.floor(rest / unit);
    rest -= amount * unit;
    return amount;
  });
}

type DurationMask = { mask: string; units: readonly number[] };

const standard: DurationMask = { mask: "99 h 99:99", units: [3600, 60, 1] };
const minutes: DurationMask = { mask: "99:99", units: [60, 1] };
const masks: Record<string, DurationMask> = {
  "hh:mm": { mask: "99 h 99", units: [3600, 60] },
  "mm:ss": minutes,
  "mm:ss:ms": minutes,
};

/** A masked duration: a "9" of the mask is a digit, "_" one that isn't typed yet. */
export function durationMask(format: string | undefined, seconds: unknown) {
  const { mask, units } = (format && Object.hasOwn(masks, format) && masks[format]) || standard;
  const amounts = splitSeconds(seconds, units).map((amount) => String(amount).padStart(2, "0"));
  // A hundred hours and more need a longer first part than people type.
  return { mask: mask.padStart(mask.length + amounts[0]!.length - 2, "9"), units, digits: amounts.join("") };
}

export function fillMask(mask: string, digits: string): string {
  let position = 0;
  return mask.replaceAll("9", () => digits[position++] ?? "_");
}

export function maskedSeconds(text: string, units: readonly number[]): number {
  const amounts = text.replaceAll("_", "0").match(/\d+/g) ?? [];
  return units.reduce((total, unit, position) => total + unit * Number(amounts[position]), 0);
}

/** The digits once the typing is over: "7_ h __" was meant as seven hours. */
export function settledDigits(text: string): string {
  const settled = text.replace(/[\d_]+/g, (part) => part.replaceAll("_", "").padStart(part.length, "0"));
  return settled.replace(/\D/g, "");
}

/** The digits before the caret. Whatever else is typed behind them ends their part: "1:30" is 01 h 30. */
export function digitsBefore(text: string, mask: string): string {
  const parts = mask.match(/9+/g) ?? [];
  let position = 0;
  return text
    .replace(/([\d_]+)[^\d_]+/g, (_, part) => part.padStart(parts[position++]?.length ?? 0, "0"))
    .replace(/[^\d_]/g, "");
}

/** The digits after a keystroke: typing goes over what stands behind the caret, deleting leaves a gap. */
export function typedDigits(text: string, caret: number, mask: string): string {
  const count = mask.replace(/[^9]/g, "").length;
  const before = digitsBefore(text.slice(0, caret), mask).slice(0, count);
  const room = count - before.length;
  const behind = text.slice(caret).replace(/[^\d_]/g, "");
  return before + behind.slice(Math.max(behind.length - room, 0)).padStart(room, "_");
}

/** Where in the text the digit of that number stands; the end when there is none. */
export function digitPosition(mask: string, digit: number): number {
  const positions = [...mask.matchAll(/9/g)].map(({ index }) => index);
  return positions[digit] ?? mask.length;
}

/** Where the hours, minutes or seconds begin on which somebody has pressed. */
export function partAt(text: string, caret: number): number {
  const parts = [...text.matchAll(/[\d_]+/g)];
  return parts.find(({ index, 0: digits }) => caret <= index + digits.length)?.index ?? 0;
}
