/*
 * Builds the grammar of templates from small rules and fills a template while reading it.
 * Placeholders get their values from the callbacks in TemplateParser.options, so these must be set
 * before a parse begins. A placeholder holds a value, a condition with two branches, or a format
 * alone; the first two pass through formatted, and joined appends each result to the text so far.
 * The rules name TemplateParser before its declaration, which works because their functions run
 * only during a parse.
 */
import { countReading, countSteps, countWriting } from "../../core/support/documents/steps";
import { type Marks, typeableNumber } from "../../core/support/numbers/numbers";
import { asNumber } from "../conditions/asNumber";
import { Parser } from "../parser/Parser";
import {
  characters,
  choice,
  later,
  many,
  oneOf,
  optional,
  phrase,
  type Rule,
  sequence,
  token,
} from "../parser/rules";
import { asText } from "./asText";

/** What the placeholders of a template ask. */
export type TemplateCallbacks = {
  resolve(scope: string, path: string): unknown;
  symbol(name: string): unknown;
  format(name: string, value: unknown, parameter: string | undefined): unknown;
  directFormat(name: string, parameter: string | undefined): unknown;
  /**
   * Conditions call this and `empty` by the very word in the template, so both names belong to the
   * template language.
   */
  exists(value: unknown): boolean;
  empty(value: unknown): boolean;
  /** Those of numbers, where the text isn't for the person at this device. */
  readonly marks?: Marks;
};

type FormatRequest = { format: string; param?: string };

/**
 * A brace or "^" outside a placeholder fits no rule, so "a ^ b" is a fault.
 */
const TemplateText = characters(1, "^{", "^", "}");

const TemplateInteger = token("integer", /[ \t\n\r]*([0-9]+)/, (_all, digits) => Number(digits));

const TemplateString = token("string", /[ \t\n\r]*['"]([A-Za-z0-9 $]*)['"][ \t\n\r]*/, (_all, text) => text!);

/**
 * Splits at the first dot: "user.address.city" asks for "address.city" in the scope "user".
 */
const TemplatePath = sequence(
  [" ", characters(1, "A-Z", "a-z", "0-9", "_"), ".", characters(1, "A-Z", "a-z", "0-9", "_", ".")],
  (scope, path) => TemplateParser.options.resolve(scope, path),
);

/** Matches also nothing, so every placeholder has a value. */
const TemplateSymbol = sequence([" ", characters(0, "$", "A-Z", "a-z", "0-9", "_")], (name) =>
  TemplateParser.options.symbol(name),
);

const OfferedSymbol = sequence([TemplateSymbol, ","], (value) => value);

/**
 * The first name with a value wins. An empty text counts as a value, so "{blank, nick}" shows
 * nothing when blank is "".
 */
const SymbolChoice = choice(
  sequence([" ", OfferedSymbol, many(OfferedSymbol), " ", TemplateSymbol], (first, further, last) =>
    [first, ...further, last].find((value) => value !== undefined && value !== null),
  ),
  TemplateSymbol,
);

/**
 * The order matters: a symbol may consist of digits and would take 3 for a name, and it would stop
 * at the dot of a path.
 */
const TemplateValue: Rule<unknown> = choice(TemplateInteger, TemplateString, TemplatePath, SymbolChoice);

const FormatName = sequence([" ", characters(0, "A-Z", "a-z", "0-9"), " "], (name) => name);

/**
 * Colons pass, so "HH:mm" stays whole, but a comma doesn't: "{x|numeral:0,0}" fails the whole
 * template.
 */
const FormatParameter = sequence(
  [":", characters(1, "A-Z", "a-z", "0-9", "_", ".", "%", ":", "\t", "\n", "\r", "-", " ")],
  (text) => text.trim(),
);

const FormatSpec = sequence(
  [FormatName, optional(FormatParameter)],
  (format, param): FormatRequest => ({ format, param }),
);

const FormatSuffix = sequence([" ", "|", " ", FormatSpec, " "], (request) => request);

const TemplateList = phrase(
  ["[", many(sequence([" ", TemplateValue, " ", ",", " "], (value) => value)), TemplateValue, "]"],
  (items, last) => [...items, last],
);

/**
 * The condition in parentheses is looked up late, because it is declared below and itself consists
 * of terms.
 */
const TemplateTerm: Rule<boolean> = choice(
  sequence([" ", "(", " ", later(() => TemplateCondition), " ", ")", " "], (value) => value),
  phrase([TemplateValue, oneOf("is", "not", ">=", "<=", ">", "<"), TemplateValue], (left, op, right) =>
    compareValues(left, op, right),
  ),
  phrase([TemplateValue, oneOf("exists", "empty")], (value, test) => TemplateParser.options[test](value)),
  phrase([TemplateValue, "in", " ", TemplateList, " "], (value, list) => list.includes(value)),
  sequence(["true"], () => true),
  sequence(["false"], () => false),
);

const FurtherTerm = sequence([" ", oneOf("and", "or"), " ", TemplateTerm], (op, value) => ({ op, value }));

/**
 * Works strictly from left to right, with no precedence for "and": "true or false and false" means
 * (true or false) and false, hence false. Every term has been evaluated by then, even where the
 * first one decides.
 */
const TemplateCondition: Rule<boolean> = sequence([TemplateTerm, many(FurtherTerm)], (first, further) =>
  further.reduce((sofar, { op, value }) => (op === "and" ? sofar && value : sofar || value), first),
);

/**
 * Keeps value and format apart, so that the branch not taken is never formatted.
 */
const Branch = sequence([TemplateValue, " ", optional(FormatSuffix)], (value, request) => ({
  value,
  request,
}));

/**
 * Without a format, the first form allows no blank before its closing brace; "{name }" therefore
 * ends up as a format alone.
 */
const Placeholder = choice(
  sequence(["{", choice(TemplatePath, SymbolChoice), optional(FormatSuffix), "}"], (value, request) =>
    formatted(value, request),
  ),
  sequence(
    ["{", " ", TemplateCondition, " ", "?", " ", Branch, ":", " ", Branch, "}"],
    (condition, first, second) => {
      const { value, request } = condition ? first : second;
      return formatted(value, request);
    },
  ),
  sequence(["{", FormatSpec, "}"], ({ format, param }) =>
    asText(TemplateParser.options.directFormat(format, param)),
  ),
);

/** The address of a link that isn't finished yet. */
const openAddress = /(?:\]\(|:\/\/)[^\s)">]*$/;
const longestAddress = 2000;

/** Of a value without a format only the decimal mark is its reader's: it may be a year. A link knows the point alone. */
function joined(text: string, part: string | number): string {
  if (typeof part === "string") return text + part;
  const isRead = !TemplateParser.options.marks && !openAddress.test(text.slice(-longestAddress));
  return text + (isRead ? typeableNumber(String(part)) : part);
}

const Template = sequence([many(choice(TemplateText, Placeholder))], (parts) => parts.reduce(joined, ""));

/** To write a date or a number takes as long as to read so many words. */
const stepsPerFormat = 200;
const stepsPerFormattedLetter = 5;

function formatted(value: unknown, request: FormatRequest | undefined): string | number {
  // A short template may name a long value many times.
  countWriting(value, request && stepsPerFormattedLetter);
  // A bare number stays a number, so that joined can still choose its decimal mark.
  if (!request) return typeof value === "number" ? value : asText(value);
  countSteps(stepsPerFormat);
  return asText(TemplateParser.options.format(request.format, value, request.param));
}

/**
 * Equality never converts: the text "3" is not 3. For order, two texts compare as texts, so "10"
 * comes before "9"; any other pair becomes numbers first, and with NaN on either side all four
 * tests are false.
 */
function compareValues(left: unknown, op: "is" | "not" | ">=" | "<=" | ">" | "<", right: unknown): boolean {
  if (op === "is") return left === right;
  if (op === "not") return left !== right;
  countReading([left, right]);
  const areTexts = typeof left === "string" && typeof right === "string";
  const [a, b] = areTexts ? [left, right] : [asNumber(left), asNumber(right)];
  switch (op) {
    case ">=":
      return a >= b;
    case "<=":
      return a <= b;
    case ">":
      return a > b;
    case "<":
      return a < b;
  }
}

/** Parses a template and fills it in the same pass. */
export const TemplateParser: Parser<string, TemplateCallbacks> = new Parser("Template", Template);
