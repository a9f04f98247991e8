import { countReading, countSteps } from "../../core/support/documents/steps";
import { Parser } from "../parser/Parser";
import {
  choice,
  later,
  many,
  oneOf,
  optional,
  type Part,
  phrase,
  type Rule,
  sequence,
  token,
  type Values,
} from "../parser/rules";
import type { ConditionCallbacks, Truth, VersionRecord } from "./ConditionCallbacks";
import { type Settled, whenSettled } from "./whenSettled";

/** Many compare dates. */
const stepsPerTerm = 50;

/**
 * A term of a condition. Once its parts have matched it asks the installed callbacks. A pending part is awaited
 * first, and by then another caller may have installed its own: the term keeps those it was parsed with.
 */
function term<const Parts extends readonly Part[]>(
  parts: Parts,
  ask: (on: ConditionCallbacks, ...values: Settled<Values<Parts>>) => Truth,
): Rule<Truth> {
  return phrase(parts, (...values) => {
    const on = ConditionParser.options;
    countSteps(stepsPerTerm);
    return whenSettled(values as unknown[], (...settled) => {
      countReading(settled);
      return ask(on, ...(settled as Settled<Values<Parts>>));
    });
  });
}

const IntegerLiteral = token("integer", /[ \t\n\r]*([0-9]+)/, (_all, digits) => Number(digits));

const StringLiteral = token(
  "string",
  /[ \t\n\r]*(?:'([^']*)'|"([^"]*)")/,
  (_all, single, double) => single ?? double,
);

const ObjectPath = token("object", /[ \t\n\r]*([A-Za-z0-9\-_]+)\.([A-Za-z0-9_.$]+)/, (_all, scope, path) =>
  ConditionParser.options.resolve(scope!, path!),
);

/** Matches also nothing, so a missing value reads as the empty word. */
const SymbolWord = token("symbol", /[ \t\n\r]*([A-Za-z0-9\-_$]*)/, (_all, text) =>
  ConditionParser.options.symbol(text!),
);

const Value: Rule<unknown> = choice(IntegerLiteral, StringLiteral, ObjectPath, SymbolWord);

const TimeLiteral = token("time", /[ \t\n\r]*[0-9][0-9]?:[0-9]{2}[ \t\n\r]*/, (text) =>
  ConditionParser.options.time(text!),
);

const DateLiteral = token("date", /[ \t\n\r]*[0-9]{4}-[0-9]{2}-[0-9]{2}[ \t\n\r]*/, (text) =>
  ConditionParser.options.date(text!),
);

const NowLiteral = token("now", /[ \t\n\r]*#now[ \t\n\r]*/, () => ConditionParser.options.now());

const DateTime = choice(TimeLiteral, DateLiteral, NowLiteral);

const VersionLiteral = token(
  "version",
  /[ \t\n\r]*(?:([0-9])\.([0-9])\.([0-9]*)|development)[ \t\n\r]*/,
  (_all, major, minor, point): VersionRecord =>
    major === undefined
      ? { major: -1, minor: 0, point: 0 }
      : { major: Number(major), minor: Number(minor), point: Number(point) },
);

const ListItem = phrase([Value, ","], (value) => value);

/** A last value that is a list itself stands for its elements. */
const List = phrase(["[", many(ListItem), Value, "]"], (items, last) =>
  whenSettled([last, ...items], (lastValue, ...values) => values.concat(lastValue)),
);

const Is = oneOf("is", "not");
const Comparison = oneOf(">=", "<=", ">", "<", "==", "!=");
const Membership = oneOf("group", "label", "program", "membership");
const Inclusion = oneOf("exists", "empty", "includes", "excludes");

const Term: Rule<Truth> = choice(
  term(["(", later(() => Boolean), ")"], (_, value) => value),
  term(["user", Is, oneOf("self", "other", "admin", "in-program", "lumaro")], (on, op, target) =>
    on.user(target, op),
  ),
  term(["user", Membership, Inclusion, optional(List)], (on, kind, op, list) =>
    on.membership(kind, list, op),
  ),
  term(["user", Membership, Is, Value], (on, kind, op, value) => on.membership(kind, [value], op)),
  term(
    ["user", "active", oneOf("program-group", "program"), Inclusion, optional(List)],
    (on, kind, op, list) => on.check(kind, list, op, "active"),
  ),
  term([DateTime, "is", oneOf("future", "past", "today")], (on, date, word) => on.dateCheck(date, word)),
  term([Value, Is, Value], (on, left, op, right) => on.boolEval(left, right, op)),
  term(
    ["#platform", Is, oneOf("mobile", "web", "native", "ios", "android", "any", "tablet")],
    (on, op, target) => on.platform(target, op),
  ),
  term(["random", Value, "/", Value], (on, first, second) => on.rand(first, second)),
  term(["#random", Value, "/", Value], (on, first, second) => on.rand(first, second)),
  term(["version", Comparison, VersionLiteral], (on, op, version) => on.version(version, op)),
  term(["#version", Comparison, VersionLiteral], (on, op, version) => on.version(version, op)),
  term(["#attachments", "count", Comparison, Value], (on, op, value) => on.attachments(value, op)),
  term([DateTime, Comparison, DateTime], (on, left, op, right) => on.timeEval(left, right, op)),
  term([Value, Comparison, Value], (on, left, op, right) => on.mathEval(left, right, op)),
  term([Value, oneOf("exists", "empty", "undefined")], (on, value, test) =>
    test === "exists" ? on.doesExist(value) : test === "empty" ? on.isEmpty(value) : on.isUndefined(value),
  ),
  term([Value, "in", List], (_, value, list) => holds(list, value)),
  term([Value, "in", ObjectPath], (_, value, list) => holds(list, value)),
  term([Value, "!in", List], (_, value, list) => !holds(list, value)),
  term([Value, "!in", ObjectPath], (_, value, list) => !holds(list, value)),
  term(["true"], () => true),
  term(["false"], () => false),
  term(['"true"'], () => true),
  term(['"false"'], () => false),
);

const FurtherTerm = sequence([" ", oneOf("and", "or"), " ", Term], (op, value) => ({ op, value }));

// biome-ignore lint/suspicious/noShadowRestrictedNames: callers name the start rule so
const Boolean: Rule<Truth> = choice(
  sequence([" ", Term, many(FurtherTerm), " "], (first, further) => fold(first, further)),
  sequence([" "], () => true),
);

/** "and" and "or" bind alike, from left to right. Every term has been evaluated by now. */
function fold(first: Truth, further: { op: "and" | "or"; value: Truth }[]): Truth {
  if (further.length === 0) return first;
  return whenSettled([first, ...further.map(({ value }) => value)], (start, ...values) =>
    values.reduce((sofar, value, index) => {
      const isOpen = further[index]!.op === "and" ? sofar : !sofar;
      return isOpen ? value : sofar;
    }, start),
  );
}

/** The condition makes no sense for this person, and wouldn't either if the server were asked again. */
export class NoListError extends TypeError {}

function holds(list: unknown, value: unknown): boolean {
  if (!Array.isArray(list)) throw new NoListError("The right side of this list test is no list");
  return list.includes(value);
}

/** Parses a condition and evaluates it in the same pass. */
export const ConditionParser: Parser<Truth, ConditionCallbacks> = new Parser("Boolean", Boolean);
