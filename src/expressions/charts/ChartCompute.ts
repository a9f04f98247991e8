import { grouped } from "../../core/support/documents/grouped";
import { isMissing } from "../../core/support/documents/isMissing";
import { isRecord } from "../../core/support/documents/isRecord";
import { getPath } from "../../core/support/documents/paths";
import { countSteps, withinStepsOr } from "../../core/support/documents/steps";
import { Log } from "../../core/support/Log";
import { rounded } from "../../core/support/numbers/numbers";
import { compileExpression } from "../math/compileExpression";
import type { Evaluate, Scope } from "../math/MathParser";
import type { ChartConnection, ChartDispatch, ChartFold, FoldedConnection, FoldResult } from "./chartRecords";
import { ListMemory } from "./ListMemory";
import {
  type DateLike,
  keyOfDay,
  type LabelLimits,
  type SeriesLabel,
  TimeSeriesLabels,
} from "./TimeSeriesLabels";

const standardPrecision = 5;

/**
 * Each dispatch has its share, so that a series may be long. What adds up the answers of a whole questionnaire has more,
 * and one that is longer still was written by mistake.
 */
const stepsPerFold = 500_000;
const stepsPerDispatch = 150;
const stepsPerLetter = 3;
const mostLetters = 500;

const noValue = "[No value]";

const dispatchFields: Record<string, keyof ChartDispatch> = {
  $user: "userId",
  $country: "userLocationCountry",
  $city: "userLocationCity",
  $region: "userLocationRegion",
  $tracker: "trackerName",
};

/** The numbers that a series takes from dispatches. */
type Pick = (dispatches: readonly ChartDispatch[], counter: ParseErrorCounter) => unknown[];

/** Counts the failed evaluations of one computation. */
class ParseErrorCounter {
  count = 0;
}

/**
 * Folds lists of dispatches into the numbers of charts and tables, and evaluates single expressions. One computation
 * may serve many charts of the same lists, as long as these don't change: their groups and picked numbers are kept.
 */
export class ChartCompute {
  private readonly memory = new ListMemory();

  /** Adds the fold's results to the connection. */
  processConnection<Connection extends ChartConnection, Dispatch extends ChartDispatch>(
    connection: Connection,
    dispatches: readonly Dispatch[],
    fold: ChartFold,
  ): Connection & FoldedConnection<Dispatch> {
    const [first = "$none", second] = ChartCompute.splitGroupBy(fold.groupBy || "$none");
    const { filter } = connection;
    const byTracker = (list: readonly Dispatch[]) => grouped(list, ({ trackerId }) => trackerId ?? "");
    const own =
      fold.timeSeries && filter
        ? (this.memory.recall(dispatches, "trackers", byTracker).get(filter) ?? [])
        : dispatches;
    const letters = [connection.pick, connection.apply, connection.state].join("").length;
    const share = stepsPerDispatch + stepsPerLetter * Math.min(letters, mostLetters);
    const dataGrouped = withinStepsOr(
      { all: emptyResult() },
      `${connection.pick} ${connection.apply}`,
      () => foldGroups(connection, own, fold, [first, second], this.memory),
      stepsPerFold + share * own.length,
    );
    const names = first === "$user" ? this.memory.recall(own, "names", displayNames) : {};
    return Object.assign(connection, { dataAll: dataGrouped.all ?? emptyResult(), dataGrouped, names });
  }

  static labels(
    spec: string,
    from: DateLike | null | undefined,
    to: DateLike | null | undefined,
    limits?: LabelLimits,
  ): SeriesLabel[] | undefined {
    return TimeSeriesLabels.calcLabels(spec, from, to, limits);
  }

  /** The value of an expression; 0 when it can't be read or fails. */
  static compileAndCompute(expression: string | string[], scope: Scope): unknown {
    try {
      const text = Array.isArray(expression) ? expression.join("") : expression;
      return ChartCompute.compute(compileExpression(text), scope, new ParseErrorCounter());
    } catch {
      return 0;
    }
  }

  static compute(
    expression: Evaluate,
    scope: Scope,
    counter: ParseErrorCounter,
    precision: number = standardPrecision,
  ): unknown {
    // A fold that has taken too long ends here, and doesn't try each of its other dispatches.
    countSteps(0);
    try {
      const result = expression(scope);
      return typeof result === "number" ? rounded(result, precision) : result;
    } catch {
      counter.count += 1;
      return 0;
    }
  }

  /** The colour of the last entry whose range holds. */
  static backgroundColorList(
    list: { range: string; color: string }[] | null | undefined,
    scope: Scope,
  ): string | undefined {
    return list?.findLast(({ range }) => ChartCompute.compileAndCompute(range, scope))?.color;
  }

  /** The last key whose expression holds. */
  static backgroundColor(
    expressions: Record<string, string> | null | undefined,
    scope: Scope,
  ): string | undefined {
    return Object.keys(expressions ?? {}).findLast((color) =>
      ChartCompute.compileAndCompute(expressions![color]!, scope),
    );
  }

  /** Reads "background" or "background, text colour". */
  static backgroundToStyle(
    colors: string | null | undefined,
  ): { backgroundColor: string; color: string } | undefined {
    if (!colors) return undefined;
    const [backgroundColor = "", color] = ChartCompute.splitGroupBy(colors);
    return { backgroundColor, color: color || "black" };
  }

  static filterDispatch<Dispatch extends ChartDispatch>(
    dispatches: readonly Dispatch[],
    trackerHandles: string[],
  ): Dispatch[] {
    return dispatches.filter(({ trackerHandle }) => trackerHandles.includes(trackerHandle ?? ""));
  }

  static splitGroupBy(text: string): string[] {
    return text.split(",").map((part) => part.trim());
  }
}

function foldGroups<Dispatch extends ChartDispatch>(
  connection: ChartConnection,
  dispatches: readonly Dispatch[],
  { timeSeries, single }: ChartFold,
  [first, second]: [string, string?],
  memory: ListMemory,
): Record<string, FoldResult<Dispatch>> {
  if (!timeSeries && !single) {
    Log.error("Error: No fold mapping");
    return { all: emptyResult() };
  }
  const computeBuckets = bucketComputation(connection, memory);
  if (!computeBuckets) return { all: emptyResult() };
  const eachGroup = (
    list: readonly Dispatch[],
    dimension: string,
    compute: (group: Dispatch[]) => FoldResult<Dispatch>,
  ): Record<string, FoldResult<Dispatch>> => {
    // Ungrouped, there is something to compute also of no dispatches: their count is 0.
    const found =
      dimension === "$none"
        ? new Map([["all", list as Dispatch[]]])
        : memory.recall(list, `by ${dimension}`, (all) => grouped(all, groupDimension(dimension)));
    return Object.fromEntries([...found].map(([name, group]) => [name, compute(group)]));
  };
  if (!timeSeries) {
    return eachGroup(dispatches, first, (group) => computeBuckets(new Map([["all", group]])));
  }

  const { key } = TimeSeriesLabels.parseTimeSeries(timeSeries);
  const bucketOf = keyOfDay(key);
  const computeSeries = (group: Dispatch[]) =>
    computeBuckets(memory.recall(group, `when ${key}`, (all) => grouped(all, ({ when }) => bucketOf(when))));
  return eachGroup(dispatches, first, (group) => ({
    ...computeSeries(group),
    ...(second && { combined: eachGroup(group, second, computeSeries) }),
  }));
}

function groupDimension(dimension: string): (dispatch: ChartDispatch) => string {
  const field = dispatchFields[dimension];
  return (dispatch) => {
    const value = field ? dispatch[field] : getPath(dispatch.values, dimension);
    // What was chosen from a long list is stored with its label.
    return String((isRecord(value) ? value.label : value) || noValue);
  };
}

/** The computation of one set of buckets; nothing when one of the connection's expressions can't be read. */
function bucketComputation({ pick, apply, state, precision }: ChartConnection, memory: ListMemory) {
  let pickNumbers: Pick;
  let applyToList: Evaluate;
  let stateOf: Evaluate | undefined;
  try {
    pickNumbers = compilePick(pick);
    applyToList = compileExpression(apply);
    stateOf = state ? compileExpression(state) : undefined;
  } catch {
    return undefined;
  }
  const decimals = precision ?? standardPrecision;

  return <Dispatch extends ChartDispatch>(buckets: Map<string, Dispatch[]>): FoldResult<Dispatch> => {
    const counter = new ParseErrorCounter();
    const results = [...buckets].map(([key, dispatches]): [string, unknown] => {
      const ls = memory.recall(dispatches, `pick ${pick}`, (list) => pickNumbers(list, counter));
      return [key, ChartCompute.compute(applyToList, { ls }, counter, decimals)];
    });
    const states =
      stateOf &&
      results.map(([key, result]) => [key, ChartCompute.compute(stateOf, { result }, counter, decimals)]);
    if (counter.count > 0) Log.error(`Parse error count = ${counter.count}`);
    return {
      values: Object.fromEntries(results),
      dispatches: Object.fromEntries(buckets),
      ...(states && { states: Object.fromEntries(states) }),
    };
  };
}

function compilePick(pick: ChartConnection["pick"]): Pick {
  const text = isMissing(pick) ? "1" : String(pick);
  if (/^\d+$/.test(text)) return ({ length }) => new Array(length).fill(Number(text));
  // Most series pick one value, out of up to 100,000 dispatches: read it without an expression.
  const name = /^values\.([\w$]*)$/.exec(text)?.[1];
  if (name !== undefined && !(name in Object.prototype)) {
    return (dispatches) =>
      dispatches.map(({ values }) => {
        const value = (values as Scope | undefined)?.[name] ?? 0;
        return typeof value === "number" ? rounded(value, standardPrecision) : value;
      });
  }
  const evaluate = compileExpression(text);
  return (dispatches, counter) =>
    dispatches.map(({ values }) => ChartCompute.compute(evaluate, { values }, counter));
}

function displayNames(dispatches: readonly ChartDispatch[]): Record<string, string> {
  const names = new Map<string, string>();
  for (const { userId, displayName } of dispatches) {
    const id = userId || noValue;
    if (!names.has(id)) names.set(id, displayName ?? "");
  }
  return Object.fromEntries(names);
}

function emptyResult(): FoldResult<never> {
  return { values: {}, dispatches: {} };
}
