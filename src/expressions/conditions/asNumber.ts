/**
 * The number that a stored value stands for: "12" is 12, true is 1, an empty text, an empty list and null are 0.
 * What has no reading, a missing value included, is not a number.
 */
export function asNumber(value: unknown): number {
  return typeof value === "number" ? value : Number(value);
}
