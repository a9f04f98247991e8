import { typedNumber } from "../../core/support/numbers";

/** The number that a value of an expression stands for. Numeric text counts, other text is an error. */
export function toNumber(value: unknown): number {
  if (typeof value === "number") return value;
  const number =
    typeof value === "string" ? typedNumber(value) : typeof value === "boolean" ? Number(value) : Number.NaN;
  if (Number.isNaN(number)) throw new Error(`${JSON.stringify(value)} is no number`);
  return number;
}

/** Sums of fractions are off by a trace: 0.1 + 0.2 equals 0.3 all the same. */
export function isEqual(left: unknown, right: unknown): boolean {
  if (left === right) return true;
  if (!isNumeric(left) || !isNumeric(right)) return false;
  const [a, b] = [toNumber(left), toNumber(right)];
  const trace = Math.max(1e-12 * Math.max(Math.abs(a), Math.abs(b)), 1e-15);
  return a === b || (Number.isFinite(trace) && Math.abs(a - b) <= trace);
}

function isNumeric(value: unknown): boolean {
  if (typeof value === "number" || typeof value === "boolean") return true;
  return typeof value === "string" && value.trim() !== "" && !Number.isNaN(typedNumber(value));
}
