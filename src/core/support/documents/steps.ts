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

/** An element of a list, to calculate with or to write, takes as long as so many steps. */
const stepsPerElement = 10;

/** Counts what it takes to go through values: lists by their elements, and texts a hundred times as fast. */
export function countReading(values: readonly unknown[]): void {
  let steps = values.length;
  for (const value of values) {
    if (Array.isArray(value)) steps += stepsPerElement * value.length;
    else if (typeof value === "string") steps += value.length / 10;
  }
  countSteps(steps);
}

/** Counts what it takes to write a value, with all that it holds, as a text. */
export function countWriting(value: unknown, stepsPerLetter = 0.1): void {
  if (typeof value === "string") countSteps(value.length * stepsPerLetter);
  if (typeof value !== "object" || value === null) return;
  // To ask for the values of a long record takes longer than for its keys.
  countSteps(stepsPerElement * (Array.isArray(value) ? value : Object.keys(value)).length);
  for (const part of Object.values(value)) countWriting(part, stepsPerLetter);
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
