import { countWriting } from "../../core/support/documents/steps";
import { operators } from "./operators";
import { isEqual, ofNumbers, toNumber } from "./values";

// biome-ignore lint/suspicious/noExplicitAny: expressions pass whatever their scope holds
type LibraryFunction = (...values: any[]) => unknown;

export const constants = new Map<string, unknown>([
  ["true", true],
  ["false", false],
  ["null", null],
  ["undefined", undefined],
  ["Infinity", Number.POSITIVE_INFINITY],
  ["NaN", Number.NaN],
  ["pi", Math.PI],
  ["PI", Math.PI],
  ["tau", 2 * Math.PI],
  ["e", Math.E],
  ["E", Math.E],
]);

/** A list is copied as a whole: flattened, a long one would take a hundred times as long. */
const elementsOf = (values: unknown[]): unknown[] => [].concat(...(values as never[]));

function textOf(value: unknown): string {
  countWriting(value);
  return String(value);
}

/** Takes one list or the numbers one by one, as `sum(ls)` and `sum(a, b)`. Nothing to calculate with is an error. */
function ofList(calculate: (numbers: number[]) => unknown): LibraryFunction {
  return (...values) => {
    const numbers = elementsOf(values).map(toNumber);
    if (numbers.length === 0) throw new Error("The list is empty");
    return calculate(numbers);
  };
}

/** Only a sum is defined also for nothing. */
const sumOf: LibraryFunction = (...values) => sum(elementsOf(values).map(toNumber));
const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0);
const product = (numbers: number[]) => numbers.reduce((total, number) => total * number, 1);
const mean = (numbers: number[]) => sum(numbers) / numbers.length;
const ascending = (numbers: number[]) => Float64Array.from(numbers).sort();

function variance(numbers: number[]): number {
  const middle = mean(numbers);
  return sum(numbers.map((number) => (number - middle) ** 2)) / Math.max(numbers.length - 1, 1);
}

function quantile(numbers: number[], share: number): number {
  const sorted = ascending(numbers);
  const place = share * (sorted.length - 1);
  const below = sorted[Math.floor(place)]!;
  const rest = place % 1;
  return rest === 0 ? below : below * (1 - rest) + sorted[Math.ceil(place)]! * rest;
}

function mode(numbers: number[]): number[] {
  const counts = new Map<number, number>();
  for (const number of numbers) counts.set(number, (counts.get(number) ?? 0) + 1);
  const most = largest([...counts.values()]);
  return [...counts.keys()].filter((number) => counts.get(number) === most);
}

// Spreading a long list into Math.max overflows the stack.
const largest = (numbers: number[]) => numbers.reduce((a, b) => Math.max(a, b));
const smallest = (numbers: number[]) => numbers.reduce((a, b) => Math.min(a, b));

/** Cuts after some decimals. What misses a whole number by a trace, as calculations leave it, is that number. */
function cutWith(cut: (number: number) => number): LibraryFunction {
  return ofNumbers((number, decimals = 0) => {
    const factor = 10 ** decimals;
    const scaled = number! * factor;
    return (isEqual(scaled, Math.round(scaled)) ? Math.round(scaled) : cut(scaled)) / factor;
  });
}

/** Halves go away from zero, also those that are off by a trace: 1.005 * 100 is 100.49999999999999. */
function roundHalf(number: number): number {
  return Math.sign(number) * Math.round(Number(Math.abs(number).toPrecision(15)));
}

/** The i-th element of a list, counted from 1, or from the end when negative; 0 where there is none. */
function at(list: unknown[], index?: number | null): unknown {
  if (!index) return 0;
  return list.at(index > 0 ? index - 1 : index) || 0;
}

export const functions = new Map<string, LibraryFunction>([
  ...Object.entries(operators),
  // By name, these two take any number of values.
  ["add", sumOf],
  ["multiply", ofList(product)],
  ["isDefined", (value) => value !== undefined && value !== null],
  ["at", at],

  ...(
    [
      "abs acos acosh asin asinh atan atan2 atanh cbrt cos cosh exp expm1 hypot log10 log1p log2 sign",
      "sin sinh sqrt tan tanh",
    ]
      .join(" ")
      .split(" ") as ("abs" | "hypot")[]
  ).map((name): [string, LibraryFunction] => [name, ofNumbers(Math[name])]),
  ["floor", cutWith(Math.floor)],
  ["ceil", cutWith(Math.ceil)],
  ["fix", cutWith(Math.trunc)],
  ["round", cutWith(roundHalf)],
  ["square", ofNumbers((number) => number! ** 2)],
  ["cube", ofNumbers((number) => number! ** 3)],
  ["log", ofNumbers((number, base) => Math.log(number!) / (base === undefined ? 1 : Math.log(base)))],
  ["number", ofNumbers((number) => number)],
  ["random", ofNumbers((from = 0, to = from + 1) => from + Math.random() * (to - from))],

  ["size", (...values) => elementsOf(values).length],
  ["count", (...values) => elementsOf(values).length],
  ["sum", sumOf],
  ["prod", ofList(product)],
  ["mean", ofList(mean)],
  ["median", ofList((numbers) => quantile(numbers, 0.5))],
  ["mode", ofList(mode)],
  ["min", ofList(smallest)],
  ["max", ofList(largest)],
  ["variance", ofList(variance)],
  ["std", ofList((numbers) => Math.sqrt(variance(numbers)))],
  ["quantileSeq", (list, share) => ofList((numbers) => quantile(numbers, toNumber(share)))(list)],

  ["isNaN", ofNumbers(Number.isNaN)],
  ["isInteger", ofNumbers(Number.isInteger)],
  ["isPositive", ofNumbers((number) => number! > 0)],
  ["isNegative", ofNumbers((number) => number! < 0)],
  ["isZero", ofNumbers((number) => number === 0)],
  ["equalText", (left, right) => textOf(left) === textOf(right)],
  ["string", textOf],
  [
    "concat",
    (...texts) => {
      countWriting(texts);
      return texts.join("");
    },
  ],
]);
