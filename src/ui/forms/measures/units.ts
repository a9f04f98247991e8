/*
 * Converts weights and lengths between metric and imperial and writes them with their unit. Both
 * `toUnit` functions take a metric amount, convert it only for the imperial unit, and round it for
 * display through `shown`.
 */
import { rounded, typeableNumber, typedNumber } from "../../../core/support/numbers/numbers";
import { DisplayUnit } from "../DisplayUnit";

const poundsPerKilogram = 2.20462442;
const feetPerMetre = 3.28084;

/** What somebody typed as a number, if it is one; there are no negative weights or lengths. */
export function typedAmount(text: string, unit?: string): number | undefined {
  const number = typedNumber(text, unit);
  // An amount below zero becomes 0, while a text that gives no number stays undefined, so the two
  // can be told apart.
  return number ? Math.max(Number(number), 0) : undefined;
}

const shown = (amount: number, digits: number) => typeableNumber(String(rounded(amount, digits)));

export const weight = {
  metricToImperial: (kilograms: number) => rounded(kilograms * poundsPerKilogram, 4),
  imperialToMetric: (pounds: number) => rounded(pounds / poundsPerKilogram, 4),
  toUnit: (kilograms: number, unit: string, digits: number) =>
    unit === DisplayUnit.Imperial
      ? `${shown(weight.metricToImperial(kilograms), digits)} LBS`
      : `${shown(kilograms, digits)} KG`,
};

export const length = {
  /** Feet, inches and the same length in inches alone. */
  metricToImperial(centimetres: number): [feet: number, inches: number, totalInches: number] {
    // 182.7 cm is about 5.994 feet: 5 whole feet and 11.93 inches, which round to 12. That is
    // carried over, so the result is [6, 0, 72] and not 5 feet 12 inches.
    const exact = (centimetres / 100) * feetPerMetre;
    const wholeFeet = Math.floor(exact);
    const rounded = Math.round(12 * (exact - wholeFeet));
    const [feet, inches] = rounded === 12 ? [wholeFeet + 1, 0] : [wholeFeet, rounded];
    return [feet, inches, 12 * feet + inches];
  },
  imperialToMetric: (feet: number, inches: number) => rounded(((feet + inches / 12) / feetPerMetre) * 100, 4),
  toUnit(centimetres: number, unit: string, precision: number, single = false): string {
    if (unit !== DisplayUnit.Imperial) return `${shown(centimetres, precision)} CM`;
    const [feet, inches, totalInches] = length.metricToImperial(centimetres);
    return single ? `${shown(totalInches, precision)} IN` : `${feet} FT ${inches} IN`;
  },
};
