import { countReading } from "../../core/support/documents/steps";
import { Parser } from "../parser/Parser";
import { choice, later, many, optional, type Rule, sequence, token } from "../parser/rules";
import { constants, functions } from "./library";
import { operators } from "./operators";
import { isTrue, ofEach, ofNumbers } from "./values";

/** The named values that an expression reads. Nothing else is in its reach. */
export type Scope = Readonly<Record<string, unknown>>;
export type Evaluate = (scope: Scope) => unknown;
type Operator = (left: Evaluate, right: Evaluate) => Evaluate;

const applied =
  (calculate: (left: unknown, right: unknown) => unknown): Operator =>
  (left, right) =>
  (scope) =>
    calculate(left(scope), right(scope));

/** One level of operators, applied from left to right. Operators that are words end where the word ends. */
function level(Operand: Rule<Evaluate>, signs: Record<string, Operator>): Rule<Evaluate> {
  const Further = sequence([" ", operatorOf(signs), " ", Operand], (apply, right) => ({ apply, right }));
  return sequence([Operand, many(Further)], (first, further) =>
    further.reduce((left, { apply, right }) => apply(left, right), first),
  );
}

function operatorOf<Meaning>(signs: Record<string, Meaning>): Rule<Meaning> {
  return choice(
    ...Object.entries(signs).map(([sign, meaning]) => {
      const pattern = /\w/.test(sign) ? `${sign}(?![\\w$])` : sign.replace(/[*+^|/.?]/g, "\\$&");
      return token(`"${sign}"`, new RegExp(pattern), () => meaning);
    }),
  );
}

const Expression: Rule<Evaluate> = later(() => Conditional);

const NumberLiteral = token("number", /(?:\d+\.?\d*|\.\d+)(?:[eE][+-]?\d+)?/, (digits): Evaluate => {
  const value = Number(digits);
  return () => value;
});

const StringLiteral = token(
  "string",
  /"([^"]*)"|'([^']*)'/,
  (_all, double, single): Evaluate =>
    () =>
      double ?? single,
);

const letters = String.raw`[\p{L}_$][\p{L}\p{N}_$]*`;
const noOperator = String.raw`(?!(?:and|or|xor|not|mod)(?![\w$]))`;
/** Where a factor begins that no sign joins to the one before: "2 values.x", "2(x + 1)". */
const factorStart = String.raw`[ \t]*${noOperator}(?=[\p{L}_$(])`;

const named = (pattern: string) => token("name", new RegExp(pattern, "u"), (name) => name!);

const Name = named(letters);
// A name before "(" is a function's and nothing else: reading it both ways takes twice as long at each depth.
const FunctionName = named(String.raw`(?!not[\s(])${letters}(?=\s*\()`);
const ValueName = named(String.raw`${noOperator}${letters}(?![\p{L}\p{N}_$]|\s*\()`);

const Further = sequence([" ", ",", " ", Expression], (value) => value);
const Values = sequence([Expression, many(Further)], (first, further) => [first, ...further]);

const FunctionCall = sequence(
  [FunctionName, " ", "(", " ", optional(Values), " ", ")"],
  (name, values = []): Evaluate => {
    const calculate = functions.get(name);
    return (scope) => {
      if (!calculate) throw new Error(`Unknown function ${name}`);
      const given = values.map((value) => value(scope));
      countReading(given);
      return calculate(...given);
    };
  },
);

const SymbolName = sequence(
  [ValueName],
  (name): Evaluate =>
    (scope) => {
      if (Object.hasOwn(scope, name)) return scope[name];
      if (constants.has(name)) return constants.get(name);
      throw new Error(`Unknown name ${name}`);
    },
);

const ListLiteral = sequence(
  ["[", " ", optional(Values), " ", "]"],
  (values = []): Evaluate =>
    (scope) => {
      const list = values.map((value) => value(scope));
      countReading(list);
      return list;
    },
);

const Parenthesis = sequence(["(", " ", Expression, " ", ")"], (value) => value);

const MemberName = sequence(
  [".", Name],
  (name): Evaluate =>
    () =>
      name,
);
const MemberIndex = sequence(["[", " ", Expression, " ", "]"], (key) => key);

const Member = sequence(
  [
    choice(NumberLiteral, StringLiteral, FunctionCall, SymbolName, ListLiteral, Parenthesis),
    many(choice(MemberName, MemberIndex)),
  ],
  (start, keys) =>
    keys.reduce<Evaluate>(
      (ownerOf, key) => (scope) => {
        const owner = ownerOf(scope);
        return memberOf(owner, key(Array.isArray(owner) ? { ...scope, end: owner.length } : scope));
      },
      start,
    ),
);

const Power: Rule<Evaluate> = sequence(
  [Member, optional(sequence([" ", "^", " ", later(() => Unary)], (exponent) => exponent))],
  (base, exponent) => (exponent ? applied(operators.pow)(base, exponent) : base),
);

const Prefix = operatorOf<(operand: unknown) => unknown>({
  "-": ofNumbers((number) => -number!),
  "+": ofNumbers((number) => number),
  not: ofEach((operand) => !isTrue(operand)),
});

const Unary: Rule<Evaluate> = choice(
  sequence(
    [Prefix, " ", later(() => Unary)],
    (apply, operand): Evaluate =>
      (scope) =>
        apply(operand(scope)),
  ),
  Power,
);

/** Before a factor without a sign a fraction is one number: "1/2 x" is half of x, but "y / 2 x" is y / (2 x). */
const Fraction = token(
  "number",
  new RegExp(String.raw`(-?\d+(?:\.\d*)?)\s*/\s*(\d+(?:\.\d*)?)(?=${factorStart})`, "u"),
  (_all, above, below): Evaluate => {
    const value = Number(above) / Number(below);
    return () => value;
  },
);

const FactorStart = token("factor", new RegExp(factorStart, "u"), () => undefined);

const Factors = sequence(
  [choice(Fraction, Unary), many(sequence([FactorStart, Power], (_start, factor) => factor))],
  (first, further) => further.reduce(applied(operators.multiply), first),
);

const Product = level(Factors, {
  "*": applied(operators.multiply),
  "/": applied(operators.divide),
  "%": applied(operators.mod),
  mod: applied(operators.mod),
});

const Sum = level(Product, { "+": applied(operators.add), "-": applied(operators.subtract) });

const Comparison = operatorOf({
  "==": operators.equal,
  "!=": operators.unequal,
  "<=": operators.smallerEq,
  ">=": operators.largerEq,
  "<": operators.smaller,
  ">": operators.larger,
});

/** "1 < x < 5" holds when each pair of neighbours does. */
const Relation = sequence(
  [Sum, many(sequence([" ", Comparison, " ", Sum], (holds, operand) => ({ holds, operand })))],
  (first, further): Evaluate => {
    if (further.length === 0) return first;
    return (scope) => {
      let left = first(scope);
      let outcome: unknown = true;
      for (const { holds, operand } of further) {
        const right = operand(scope);
        outcome = operators.and(outcome, holds(left, right));
        if (!outcome) return false;
        left = right;
      }
      return outcome;
    };
  },
);

/** The right side is left alone once the left one has decided: it may read what isn't defined. */
const unlessDecided =
  (decisive: boolean, calculate: (left: unknown, right: unknown) => unknown): Operator =>
  (left, right) =>
  (scope) => {
    const value = left(scope);
    const isDecided = !Array.isArray(value) && isTrue(value) === decisive;
    return isDecided ? decisive : calculate(value, right(scope));
  };

const And = level(Relation, { and: unlessDecided(false, operators.and) });
const Xor = level(And, { xor: applied(operators.xor) });
const Or = level(Xor, { or: unlessDecided(true, operators.or) });

const Branches = sequence([" ", "?", " ", Expression, " ", ":", " ", Expression], (yes, no) => ({ yes, no }));

const Conditional: Rule<Evaluate> = sequence([Or, optional(Branches)], (condition, branches): Evaluate => {
  if (!branches) return condition;
  return (scope) => {
    const holds = condition(scope);
    if (Array.isArray(holds)) throw new Error("A list is neither true nor false");
    return holds ? branches.yes(scope) : branches.no(scope);
  };
});

/** Own members of records, and elements of lists from 1 to `end`. What objects inherit is out of reach. */
function memberOf(owner: unknown, key: unknown): unknown {
  // Authors write "size(ls)[1]", used to a size for each dimension.
  if (typeof owner === "number" && key === 1) return owner;
  if (Array.isArray(owner) && typeof key === "number") {
    if (!(key - 1 in owner)) throw new Error(`No element ${key} in the list`);
    return owner[key - 1];
  }
  if (typeof owner !== "object" || owner === null) throw new Error(`No record to read ${key} from`);
  return Object.hasOwn(owner, String(key)) ? (owner as Scope)[String(key)] : undefined;
}

/**
 * The language of the calculations that org documents hold. It has no loops, no definitions and no assignments:
 * an expression ends after as many steps as it and its lists are long, and changes nothing.
 */
export const MathParser: Parser<Evaluate> = new Parser(
  "Expression",
  sequence([" ", Expression, " "], (expression) => expression),
);
