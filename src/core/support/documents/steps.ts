import { Log } from "../Log";

/** Some 50 ms of work. What people write on purpose takes less than a hundredth of it. */
const most = 500_000;

/** What the running evaluation has left; outside of one, nothing is counted. */
let left = Number.POSITIVE_INFINITY;
const told = new Set<string>();

/** One for all: to make a new one for each of many dispatches would take long, too. */
const tooLong = new Error("This takes too long to evaluate");

/** Counts what an evaluation does, and ends it when that is too much. */
export function countSteps(count = 1): void {
  left -= count;
  if (left < 0) throw tooLong;
}

/** Counts what it takes to go through values: lists by their elements, and texts ten times as fast. */
export function countReading(values: readonly unknown[]): void {
  const sizeOf = (value: unknown) =>
    Array.isArray(value) ? value.length : typeof value === "string" ? value.length / 10 : 0;
  countSteps(values.reduce<number>((size, value) => size + sizeOf(value), values.length));
}

/**
 * Evaluates something that a document says, and throws when that takes too long. What it evaluates on its way shares
 * its steps.
 */
export function withinSteps<Value>(source: string, evaluate: () => Value, steps = most): Value {
  if (left !== Number.POSITIVE_INFINITY) return evaluate();
  left = steps;
  try {
    const value = evaluate();
    // Who caught the fault of a part has no whole.
    countSteps(0);
    return value;
  } finally {
    if (left < 0 && !told.has(source)) {
      told.add(source);
      Log.error(`Takes too long to evaluate: ${source.slice(0, 200)}`);
    }
    left = Number.POSITIVE_INFINITY;
  }
}

/** The same, with something to go on with when it fails. */
export function withinStepsOr<Value>(
  otherwise: NoInfer<Value>,
  ...evaluation: Parameters<typeof withinSteps<Value>>
): Value {
  try {
    return withinSteps(...evaluation);
  } catch {
    return otherwise;
  }
}
