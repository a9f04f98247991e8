import { dayjs } from "../../../core/support/dates/dates";
import { plainDigits } from "../../../core/support/numbers/plainDigits";

const months = Array.from({ length: 12 }, (_, month) => month);

/** By language: all that each month is called, be it alone or with its day. */
const known = new Map<string, readonly (readonly string[])[]>([
  ["roman", "i ii iii iv v vi vii viii ix x xi xii".split(" ").map((name) => [name])],
]);

/**
 * The numbers and words of a text, without capitals, accents, hamza and nuqta, which not everybody types. In Thai, what
 * stands above and below letters is none of these, but the dots of short names are left out.
 */
export const partsOf = (text: string): string[] =>
  plainDigits(text)
    .toLowerCase()
    // Vietnamese counts its weekdays.
    .replace(/thứ \d/, "")
    .normalize("NFD")
    .replace(/[\u0300-\u036f\u0653-\u0655\u093c]/g, "")
    .replace(/(\p{Script=Thai})\.(?=\p{Script=Thai})/gu, "$1")
    // Hebrew writes "in" and "of" onto the month, and has no month that begins like them.
    .replace(/(^|\P{L})[בל](?=\p{L})/gu, "$1")
    .replaceAll("ı", "i")
    .match(/\d+|[\p{L}\p{M}]+/gu) ?? [];

const nameOf = (parts: readonly string[]) => parts.map((part) => part.replace(/^0+(?=\d)/, "")).join(" ");

function namesIn(language: string) {
  const names = known.get(language) ?? months.map((month) => namesOf(month, language));
  known.set(language, names);
  return names;
}

function namesOf(month: number, language: string): string[] {
  const date = new Date(2001, month, 1);
  const written = (options: Intl.DateTimeFormatOptions) =>
    new Intl.DateTimeFormat(`${language}-u-ca-gregory-nu-latn`, options)
      .formatToParts(date)
      .find(({ type }) => type === "month")!.value;
  const named = dayjs(date).locale(language);
  // Of a language that isn't loaded, dayjs gives the names of the current one.
  const patterns = named.locale() === language ? ["MMMM", "MMM"] : [];
  const names = [
    ...patterns.map((pattern) => named.format(pattern)),
    ...(["long", "short"] as const).flatMap((month) => [
      written({ month }),
      written({ month, day: "numeric" }),
    ]),
  ];
  return names.map((name) => nameOf(partsOf(name))).filter((name) => /\p{L}/u.test(name));
}

type NamedMonth = { month: number; start: number; length: number };

/** Where the parts of a date name its month, unless it could be several. The first of the languages goes before the others. */
export function monthIn(parts: readonly string[], languages: readonly string[]): NamedMonth | undefined {
  const found = languages.map((language) => monthsIn(parts, language));
  // In front of another month, it is a weekday: "mar 7 mag 1985".
  const inside = found.map((months) => months.filter(({ start }) => start > 0));
  const [first, ...others] = [...inside, ...found].find((months) => months.length > 0) ?? [];
  return others.every(({ month }) => month === first?.month) ? first : undefined;
}

/** Some names have several parts: "tháng 5", "5月". */
function monthsIn(parts: readonly string[], language: string): NamedMonth[] {
  const find = (length: number, fits: (name: string, typed: string) => boolean) =>
    parts.flatMap((_, start) => {
      const typed = nameOf(parts.slice(start, start + length));
      if (!/\p{L}/u.test(typed)) return [];
      return months
        .filter((month) => namesIn(language)[month]!.some((name) => fits(name, typed)))
        .map((month) => ({ month, start, length }));
    });
  const isName = (name: string, typed: string) => name === typed;
  // "de" stands between the parts of a date, and is no December.
  const isBeginning = (name: string, typed: string) =>
    /^\p{L}[\p{L}\p{M}]{2}/u.test(typed) && name.startsWith(typed);
  const found = [find(3, isName), find(2, isName), find(1, isName), find(1, isBeginning)];
  return found.find((matches) => matches.length > 0) ?? [];
}
