/*
 * Collects the GraphQL documents from the sources as plain text and validates each against the
 * schema that its tag names. Paths are relative to the working directory, so the tests must run
 * from the project's root.
 */
import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { buildSchema, parse, validate } from "graphql";
import { describe, expect, test } from "vitest";

const schemas = {
  graphql: buildSchema(readFileSync("contract/user.graphql", "utf8")),
  adminGraphql: buildSchema(readFileSync("contract/admin.graphql", "utf8")),
};

type Finding = { file: string; tag: keyof typeof schemas; text: string };

function documentsIn(file: string): Finding[] {
  const source = readFileSync(file, "utf8");
  // The text ends at the next backtick, so a document must not contain one.
  return [...source.matchAll(/\b(graphql|adminGraphql)\(\s*`([^`]*)`/g)].map((match) => ({
    file,
    tag: match[1] as keyof typeof schemas,
    text: match[2]!,
  }));
}

const documents = readdirSync("src", { recursive: true, encoding: "utf8" })
  .filter((file) => /(?<!\.test)\.tsx?$/.test(file))
  .flatMap((file) => documentsIn(join("src", file)));

const fragments = new Map(
  documents.flatMap(({ text }) =>
    [...text.matchAll(/fragment\s+(\w+)\s+on\s+\w+\s*\{/g)].map((match) => [match[1]!, text] as const),
  ),
);

/** A document lists the fragments it uses beside its text, so they are looked up by name here. */
function withFragments(text: string, known = new Set<string>()): string {
  let whole = text;
  // The lookahead passes over inline fragments such as "... on Label", which have no name to look
  // up.
  for (const [, name] of text.matchAll(/\.\.\.\s*(?!on\b)(\w+)/g)) {
    const fragment = fragments.get(name!);
    // Sharing the known names through the recursion adds a fragment once, even if several others
    // use it, and ends circles. An unknown name stays for validate to report.
    if (!fragment || known.has(name!) || text.includes(`fragment ${name} `)) continue;
    known.add(name!);
    whole += `\n${withFragments(fragment, known)}`;
  }
  return whole;
}

describe("documents and the server contract", () => {
  test("every document asks only for what the server offers", () => {
    // Documents that start with a fragment are checked within those that use them; alone they
    // would count as unused.
    const faults = documents
      .filter(({ text }) => !/^\s*fragment\b/.test(text))
      .flatMap(({ file, tag, text }) =>
        validate(schemas[tag], parse(withFragments(text))).map((fault) => `${file}: ${fault.message}`),
      );
    expect(faults).toEqual([]);
  });
});
