/*
 * Guards the catalogues of texts against the English one and against the source code. Files are
 * read from disk by paths relative to the working directory, so the tests have to run from the
 * project's root. The checks gather offenders in a list and expect it to be empty, so that a
 * failure names them.
 */
import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { parse, TYPE } from "@formatjs/icu-messageformat-parser";
import { describe, expect, test } from "vitest";
import { readTexts } from "../../scripts/texts";
import type { MessageCatalogue } from "./catalogues";
import english from "./en.json";

/** How many texts each language has at least. The rest of its ids show the screen's default text or the English one. */
const sizes: Record<string, number> = {
  ...{ ar: 788, cs: 785, da: 801, de: 788, el: 793, en: 855, es: 789, fi: 791, fr: 798 },
  ...{ hu: 792, id: 806, it: 792, ja: 800, ko: 801, ms: 808, nl: 796, no: 792, pl: 794 },
  ...{ pt: 801, ru: 802, sv: 801, th: 796, tl: 798, tr: 811, vi: 802, zh: 807, "zh-tw": 809 },
};

/** What a translation must keep. The branches of a plural are each language's own. */
function argumentsOf(text: string): string {
  // Only the outermost parts count, so "{count, plural, one {# day} other {# days}}" gives
  // "count". Literals have a value too, their text, and must be left out. Sorting lets a language
  // change the order, but an argument used twice has to appear twice.
  return parse(text, { ignoreTag: true })
    .flatMap((part) => (part.type !== TYPE.literal && "value" in part ? [part.value] : []))
    .sort()
    .join();
}

describe.each(Object.keys(sizes))("catalogue %s", (code) => {
  const catalogue: MessageCatalogue = JSON.parse(readFileSync(`src/locales/${code}.json`, "utf8"));

  test("says what English says, with the same arguments", () => {
    const source: MessageCatalogue = english;
    // An id that English lacks must be caught before its arguments are read, as there would be no
    // text to parse. An id missing from the translation is no fault; only the minimum size limits
    // those.
    const faults = Object.entries(catalogue).filter(
      ([id, text]) => !text || !source[id] || argumentsOf(text) !== argumentsOf(source[id]),
    );
    expect(faults).toEqual([]);
    expect(Object.keys(catalogue).length).toBeGreaterThanOrEqual(sizes[code]!);
  });
});

/**
 * The lookbehind leaves out tests: "LayoutPage.tsx" is read, "LayoutPage.test.tsx" isn't.
 */
const sources = readdirSync("src", { recursive: true, encoding: "utf8" })
  .filter((file) => /(?<!\.test)\.tsx?$/.test(file))
  .map((file) => ({ file, source: readFileSync(join("src", file), "utf8") }));

const { named, plain } = readTexts();

test("every text has an id", () => {
  expect(plain).toEqual([]);
});

test("a text of the client's own keeps the arguments of its English one", () => {
  // Where both have an id, the catalogue's text wins over the one named in the code.
  const source: MessageCatalogue = { ...named, ...english };
  const faults = readdirSync("src/locales/own").flatMap((file) => {
    const own: MessageCatalogue = JSON.parse(readFileSync(`src/locales/own/${file}`, "utf8"));
    return Object.entries(own)
      .filter(([id, text]) => !source[id] || argumentsOf(text) !== argumentsOf(source[id]))
      .map(([id]) => `${file}: ${id}`);
  });
  expect(faults).toEqual([]);
});

test("every text that a screen asks for by name exists or has a default", () => {
  const missing = sources.flatMap(({ file, source }) => {
    const requests = [
      ...source.matchAll(/<FormattedMessage\s([^>]*?)\/?>/g),
      ...source.matchAll(/formatMessage\(\s*\{([^}]*)\}/g),
    ];
    // Requests with a default need no entry. An id that isn't written out in double quotes, such
    // as a variable, yields undefined here and is passed over.
    return requests
      .filter(([, request]) => !/defaultMessage/.test(request!))
      .map(([, request]) => /\bid(?:=|:\s*)"([^"]+)"/.exec(request!)?.[1])
      .filter((id) => id && !(id in english))
      .map((id) => `${file}: ${id}`);
  });
  expect(missing).toEqual([]);
});
