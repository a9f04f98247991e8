/** What could have stood where a text stopped making sense. */
export type Expectation =
  | { type: "literal"; text: string; ignoreCase: false }
  | { type: "class"; parts: (string | [string, string])[]; inverted: boolean; ignoreCase: false }
  | { type: "other"; description: string }
  | { type: "end" };

export type Position = { offset: number; line: number; column: number };
type Location = { start: Position; end: Position; filename?: string };

// biome-ignore lint/suspicious/noShadowRestrictedNames: authors of conditions know the error by this name
export class SyntaxError extends Error {
  override readonly name = "SyntaxError";

  constructor(
    readonly expected: Expectation[],
    readonly found: string | null,
    readonly location: Location,
  ) {
    super(describe(expected, found));
  }
}

function describe(expected: Expectation[], found: string | null): string {
  // Several rules can look for the same thing at one place, so equal descriptions are named once.
  const wanted = [...new Set(expected.map(describeExpectation))];
  // Taken off the list to follow "or": three expectations read "a, b or c", a single one stands
  // alone.
  const last = wanted.pop();
  const list = wanted.length > 0 ? `${wanted.join(", ")} or ${last}` : last;
  return `Expected ${list} but ${found === null ? "end of input" : JSON.stringify(found)} found.`;
}

function describeExpectation(expectation: Expectation): string {
  switch (expectation.type) {
    case "literal":
      return JSON.stringify(expectation.text);
    case "class": {
      const characters = expectation.parts.map((part) => (typeof part === "string" ? part : part.join("-")));
      // Stringifying escapes characters such as line breaks; the slice then drops the quotes, so
      // that a class reads [^A-Z] while a literal keeps its quotes.
      return JSON.stringify(`[${expectation.inverted ? "^" : ""}${characters.join("")}]`).slice(1, -1);
    }
    case "other":
      return expectation.description;
    case "end":
      return "end of input";
  }
}
