import { joinedOrParted, searchable, withoutBlanks } from "../support/texts/texts";

/** A text in the server's query language; the server alone reads it. */
export type EntityQuery = string;

export const EntityQuery = {
  id: (id: string): EntityQuery => `id:${id}`,
  handle: (handle: string): EntityQuery => `@${handle}`,

  /** An id becomes a question for that record; any other text is a question already, also one that names an id. */
  item: (idOrQuery: string): EntityQuery =>
    /^[0-9a-f-]{36}/.test(idOrQuery) ? EntityQuery.id(idOrQuery) : idOrQuery,

  /**
   * A test of a person's field for what somebody typed. The language has no way to write a quote within a text, and
   * phones write curly ones, so the longest piece between them is looked for: O'Brien is found by "Brien".
   */
  test(field: string, by: "contains" | "starts" | "is", typed: string): EntityQuery {
    const pieces = typed
      .trim()
      .replace(/ +/g, " ")
      .split(/['‘’\\]/)
      .filter((piece) => piece.trim())
      .sort((one, other) => other.length - one.length);
    const how = pieces.length > 1 ? "contains" : by;
    const text = pieces[0] ?? "";
    const names = namesWithin(withoutBlanks(text));
    const asked = [
      ...joinedOrParted(text).flatMap(spellingsOf),
      ...names.map(({ family, given }) => `${given} ${family}`),
    ];
    // Whoever looks for 김민지 has typed 김민 first.
    const begun = field === "name" || field === "any" ? names : [];
    return [
      ...begun.map(({ family, given }) => `last is '${family}' and first starts '${given}'`),
      ...asked.map((name) => `${field} ${how} '${name}'`),
    ].join(" or ");
  },
};

const asianName = /^[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}가-힣]{2,6}$/u;

/**
 * What was typed, parted where the family's name may end: who is 김민지 or 田中由紀 to those who write so may be stored as
 * "민지 김" and "由紀 田中".
 */
function namesWithin(typed: string): { family: string; given: string }[] {
  const letters = asianName.test(typed) ? [...typed] : [];
  return letters.slice(1).map((_letter, at) => {
    const family = letters.slice(0, at + 1).join("");
    return { family, given: typed.slice(family.length) };
  });
}

const mostSpellings = 32;

/** What was typed, and how others write it: most type احمد and فاطمه where أحمد and فاطمة are stored. */
function spellingsOf(typed: string): string[] {
  const words = typed.split(" ").map((word) => {
    const [, article = "", first = "", middle = "", last = ""] =
      /^(ال(?:له|دين|(?=[اأإآ](?!ء))))?([اأإآ]?)(.*?)([هةيى]?)$/s.exec(word) ?? [];
    return lettersLike(first).flatMap((begin) =>
      lettersLike(last).map((end) => article + begin + middle + end),
    );
  });
  return words
    .reduce((begun, next) => begun.flatMap((start) => next.map((word) => `${start} ${word}`)))
    .slice(0, mostSpellings);
}

const lettersLike = (letter: string): string[] => [
  letter,
  ...[..."اأإآهةيى"].filter((other) => other !== letter && searchable(other) === searchable(letter)),
];
