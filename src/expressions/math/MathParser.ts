import { Parser } from "../parser/Parser";
import { choice, later, many, optional, type Rule, sequence, token } from "../parser/rules";
import { constants, functions } from "./library";
import { isEqual, toNumber } from "./values";

/** The named values that an expression reads. Nothing else is in its reach. */
export type Scope = Readonly<Record<string, unknown>>;
export type Evaluate = (scope: Scope) => unknown;
type Operator = (left: Evaluate, right: Evaluate) => Evaluate;

const numeric =
  (calculate: (left: number, right: number) => number): Operator =>
  (left, right) =>
  (scope) =>
    calculate(toNumber(left(scope)), toNumber(right(scope)));

/** One level of operators, applied from left to right. Operators that are words end where the word ends. */
function level(Operand: Rule<Evaluate>, operators: Record<string, Operator>): Rule<Evaluate> {
  const Further = sequence([" ", operatorOf(operators), " ", Operand], (apply, right) => ({ apply, right }));
  return sequence([Operand, many(Further)], (first, further) =>
    further.reduce((left, { apply, right }) => apply(left, right), first),
  );
}

function operatorOf<Meaning>(operators: Record<string, Meaning>): Rule<Meaning> {
  return choice(
    ...Object.entries(operators).map(([sign, meaning]) => {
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

const Name = token("name", /(?!(?:and|or|xor|not|mod)(?![\w$]))[\p{L}_$][\p{L}\p{N}_$]*/u, (name) => name!);

const Further = sequence([" ", ",", " ", Expression], (value) => value);
const Values = sequence([Expression, many(Further)], (first, further) => [first, ...further]);

const FunctionCall = sequence(
  [Name, " ", "(", " ", optional(Values), " ", ")"],
  (name, values = []): Evaluate => {
    const calculate = functions.get(name);
    return (scope) => {
      if (!calculate) throw new Error(`Unknown function ${name}`);
      return calculate(...values.map((value) => value(scope)));
    };
  },
);

const SymbolName = sequence(
  [Name],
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
    (scope) =>
      values.map((value) => value(scope)),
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
    keys.reduce<Evaluate>((owner, key) => (scope) => memberOf(owner(scope), key(scope)), start),
);

const Power: Rule<Evaluate> = sequence(
  [Member, optional(sequence([" ", "^", " ", later(() => Unary)], (exponent) => exponent))],
  (base, exponent) => (exponent ? numeric((left, right) => left ** right)(base, exponent) : base),
);

const unaryOperators: Record<string, (operand: Evaluate) => Evaluate> = {
  "-": (operand) => (scope) => -toNumber(operand(scope)),
  "+": (operand) => (scope) => toNumber(operand(scope)),
  not: (operand) => (scope) => !operand(scope),
};

const Unary: Rule<Evaluate> = choice(
  sequence([operatorOf(unaryOperators), " ", later(() => Unary)], (apply, operand) => apply(operand)),
  Power,
);

const Product = level(Unary, {
  "*": numeric((left, right) => left * right),
  "/": numeric((left, right) => left / right),
  "%": numeric(modulo),
  mod: numeric(modulo),
});

const Sum = level(Product, {
  "+": numeric((left, right) => left + right),
  "-": numeric((left, right) => left - right),
});

const Comparison = operatorOf<(left: unknown, right: unknown) => boolean>({
  "==": isEqual,
  "!=": (left, right) => !isEqual(left, right),
  "<=": (left, right) => toNumber(left) <= toNumber(right) || isEqual(left, right),
  ">=": (left, right) => toNumber(left) >= toNumber(right) || isEqual(left, right),
  "<": (left, right) => toNumber(left) < toNumber(right) && !isEqual(left, right),
  ">": (left, right) => toNumber(left) > toNumber(right) && !isEqual(left, right),
});

/** "1 < x < 5" holds when each pair of neighbours does. */
const Relation = sequence(
  [Sum, many(sequence([" ", Comparison, " ", Sum], (holds, operand) => ({ holds, operand })))],
  (first, further): Evaluate => {
    if (further.length === 0) return first;
    return (scope) => {
      let left = first(scope);
      return further.every(({ holds, operand }) => {
        const right = operand(scope);
        const isTrue = holds(left, right);
        left = right;
        return isTrue;
      });
    };
  },
);

const And = level(Relation, {
  and: (left, right) => (scope) => Boolean(left(scope)) && Boolean(right(scope)),
});
const Xor = level(And, { xor: (left, right) => (scope) => Boolean(left(scope)) !== Boolean(right(scope)) });
const Or = level(Xor, {
  or: (left, right) => (scope) => Boolean(left(scope)) || Boolean(right(scope)),
});

const Branches = sequence([" ", "?", " ", Expression, " ", ":", " ", Expression], (yes, no) => ({ yes, no }));

const Conditional: Rule<Evaluate> = sequence([Or, optional(Branches)], (condition, branches): Evaluate => {
  if (!branches) return condition;
  return (scope) => (condition(scope) ? branches.yes(scope) : branches.no(scope));
});

function modulo(left: number, right: number): number {
  return right === 0 ? left : left - right * Math.floor(left / right);
}

/** Own members of records, and elements of lists counted from 1. What objects inherit is out of reach. */
function memberOf(owner: unknown, key: unknown): unknown {
  if (Array.isArray(owner) && typeof key === "number") return owner[key - 1];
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
