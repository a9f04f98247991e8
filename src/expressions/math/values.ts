import { countSteps } from "../../core/support/documents/steps";
import { storedNumber } from "../../core/support/numbers/numbers";

/** The number that a value of an expression stands for. Numeric text counts, other text is an error. */
export function toNumber(value: unknown): number {
  if (typeof value === "number") return value;
  const number =
    typeof value === "string" ? storedNumber(value) : typeof value === "boolean" ? Number(value) : Number.NaN;
  // Written out, a long record would take longer than any calculation.
  if (Number.isNaN(number))
    throw new Error(`${typeof value === "string" ? value : typeof value} is no number`);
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

/** Whether a side of "and", "or" and "not" holds. Numeric text counts as its number: a typed "0" doesn't. */
export function isTrue(value: unknown): boolean {
  return Boolean(typeof value === "string" && isNumeric(value) ? toNumber(value) : value);
}

/** As long as the parser takes for so many words. */
const stepsPerCalculation = 7;

/** Calculates with single values; where one is a list, with each of its elements: "ls > 2" is a list, too. */
export function ofEach(calculate: (...values: unknown[]) => unknown): (...values: unknown[]) => unknown {
  return function apply(...values): unknown {
    const list = values.find(Array.isArray);
    countSteps(stepsPerCalculation * (list?.length ?? 1));
    if (!list) return calculate(...values);
    return list.map((_, index) => {
      const each = values.map((value) => (Array.isArray(value) ? value[index] : value));
      return each.some(Array.isArray) ? apply(...each) : calculate(...each);
    });
  };
}

export function ofNumbers(calculate: (...numbers: number[]) => unknown): (...values: unknown[]) => unknown {
  return ofEach((...values) => calculate(...values.map(toNumber)));
}

function isNumeric(value: unknown): boolean {
  if (typeof value === "number" || typeof value === "boolean") return true;
  return typeof value === "string" && !Number.isNaN(storedNumber(value));
}
