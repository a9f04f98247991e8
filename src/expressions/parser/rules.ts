/**
 * The pieces of which grammars are built. A rule reads from its place in the text and answers a value, or
 * `failed` with the place restored. Choices are ordered: the first alternative that matches wins, for good.
 */
import type { Expectation } from "./SyntaxError";
import type { TextReader } from "./TextReader";

export const failed = Symbol("failed");
export type Rule<Value> = (reader: TextReader) => Value | typeof failed;

/** A text stands for itself and yields nothing; " " stands for any whitespace, also none. */
export type Part = string | Rule<unknown>;

export type Values<Parts extends readonly Part[]> = Parts extends readonly [
  infer First,
  ...infer Rest extends Part[],
]
  ? First extends Rule<infer Value>
    ? [Value, ...Values<Rest>]
    : Values<Rest>
  : [];

/** All parts one after the other. `yields` is called with their values as soon as the last one has matched. */
export function sequence<const Parts extends readonly Part[], Value>(
  parts: Parts,
  yields: (...values: NoInfer<Values<Parts>>) => Value,
): Rule<Value> {
  const steps = parts.map((part) => (typeof part === "string" ? word(part) : part));
  const counts = parts.map((part) => typeof part !== "string");
  return (reader) => {
    const start = reader.at;
    let values: unknown[] | undefined;
    for (let index = 0; index < steps.length; index++) {
      const value = steps[index]!(reader);
      if (value === failed) {
        reader.at = start;
        return failed;
      }
      if (counts[index]) {
        if (values) values.push(value);
        else values = [value];
      }
    }
    return yields(...((values ?? []) as Values<Parts>));
  };
}

/** A sequence that allows whitespace between its parts. */
export function phrase<const Parts extends readonly Part[], Value>(
  parts: Parts,
  yields: (...values: NoInfer<Values<Parts>>) => Value,
): Rule<Value> {
  const spaced = parts.flatMap((part, index) => (index === 0 ? [part] : [" ", part]));
  return sequence(spaced, yields as (...values: unknown[]) => Value);
}

/** The first of the alternatives that matches. */
export function choice<Rules extends Rule<unknown>[]>(
  ...rules: Rules
): Rule<Rules[number] extends Rule<infer Value> ? Value : never> {
  return (reader) => {
    for (const rule of rules) {
      const value = rule(reader);
      if (value !== failed) return value as never;
    }
    return failed;
  };
}

/** The first of the words that stands here. */
export function oneOf<const Words extends string[]>(...words: Words): Rule<Words[number]> {
  return choice(...words.map(word));
}

export function many<Value>(rule: Rule<Value>): Rule<Value[]> {
  return (reader) => {
    const values: Value[] = [];
    for (let value = rule(reader); value !== failed; value = rule(reader)) values.push(value);
    return values;
  };
}

export function optional<Value>(rule: Rule<Value>): Rule<Value | undefined> {
  return (reader) => {
    const value = rule(reader);
    return value === failed ? undefined : value;
  };
}

/** Lets a rule stand in a grammar before it is defined. */
export function later<Value>(rule: () => Rule<Value>): Rule<Value> {
  return (reader) => rule()(reader);
}

/** A rule known to authors by its description: errors name that, not what it is made of. */
export function token<Value>(
  description: string,
  pattern: RegExp,
  yields: (...groups: string[]) => Value,
): Rule<Value> {
  const expectation: Expectation = { type: "other", description };
  const sticky = new RegExp(pattern, `${pattern.flags}y`);
  return (reader) => {
    reader.expect(expectation);
    sticky.lastIndex = reader.at;
    const match = sticky.exec(reader.text);
    if (!match) return failed;
    reader.at = sticky.lastIndex;
    return yields(...match);
  };
}

/** At least `least` characters out of a class, written as in a regular expression: "A-Z", "_", "^{". */
export function characters(least: 0 | 1, ...parts: string[]): Rule<string> {
  const inverted = parts[0]!.startsWith("^");
  const plain = parts.map((part, index) => (index === 0 && inverted ? part.slice(1) : part));
  const expectation: Expectation = {
    type: "class",
    parts: plain.map((part) => (part.length === 3 ? [part[0]!, part[2]!] : part)),
    inverted,
    ignoreCase: false,
  };
  const members = plain.map((part) => (part.length === 3 ? part : `\\${part}`)).join("");
  const run = new RegExp(`[${inverted ? "^" : ""}${members}]*`, "y");
  return (reader) => {
    const start = reader.at;
    reader.expect(expectation);
    run.lastIndex = start;
    run.test(reader.text);
    if (run.lastIndex - start < least) return failed;
    reader.at = run.lastIndex;
    if (reader.at > start) reader.expect(expectation);
    return reader.text.slice(start, reader.at);
  };
}

const whitespaceExpected: Expectation = { type: "other", description: "whitespace" };

const whitespace: Rule<string> = (reader) => {
  reader.expect(whitespaceExpected);
  const { text } = reader;
  while (isSpace(text.charCodeAt(reader.at))) reader.at++;
  return " ";
};

function isSpace(code: number): boolean {
  return code === 32 || code === 9 || code === 10 || code === 13;
}

function word<Word extends string>(text: Word): Rule<Word> {
  if (text === " ") return whitespace as Rule<Word>;
  const expectation: Expectation = { type: "literal", text, ignoreCase: false };
  return (reader) => {
    reader.expect(expectation);
    if (!reader.text.startsWith(text, reader.at)) return failed;
    reader.at += text.length;
    return text;
  };
}
