import type { QueryText } from "./QueryText";

export type Test<Row> = (row: Row) => boolean;

/** Tests joined by "and" and "or", of which "and" binds tighter. */
export function readTests<Row>(text: QueryText, readTest: () => Test<Row>): Test<Row> {
  const choices = [[readTest()]];
  for (;;) {
    if (text.take("and")) choices.at(-1)!.push(readTest());
    else if (text.take("or")) choices.push([readTest()]);
    else return (row) => choices.some((tests) => tests.every((test) => test(row)));
  }
}

const comparisons = {
  contains: (value: string, wanted: string) => value.includes(wanted),
  start: (value: string, wanted: string) => value.startsWith(wanted),
  end: (value: string, wanted: string) => value.endsWith(wanted),
  is: (value: string, wanted: string) => value === wanted,
  not: (value: string, wanted: string) => value !== wanted,
};

/** Letters like ø and ł have no plain one inside them. */
const plainLetters: Record<string, string> = { ø: "o", ł: "l", đ: "d", ß: "ss", æ: "ae", œ: "oe" };

function plain(value: string): string {
  return value
    .toLowerCase()
    .normalize("NFD")
    .replace(/(\p{Script=Latin})\p{M}+/gu, "$1")
    .normalize("NFC")
    .replace(/[øłđßæœ]/g, (letter) => plainLetters[letter]!);
}

/** An operator with its quoted text, as a test of a plain text. Neither letter case nor accents matter. */
export function readTextTest(text: QueryText, prepare = plain): Test<string> {
  const operator = text.takeOneOf("contains", "start", "end", "is", "not") ?? text.fail();
  const wanted = prepare(text.quoted());
  return (value) => comparisons[operator](prepare(value), wanted);
}
