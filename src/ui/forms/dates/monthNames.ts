import { dayjs } from "../../../core/support/dates/dates";
import { plainDigits } from "../../../core/support/numbers/plainDigits";

const months = Array.from({ length: 12 }, (_, month) => month);

/** By language: all that each month is called, be it alone or with its day. */
const known = new Map<string, readonly (readonly string[])[]>([
  ["roman", "i ii iii iv v vi vii viii ix x xi xii".split(" ").map((name) => [` ${name} `])],
]);

/**
 * The numbers and words of a text with a blank around each, without capitals and without the accents, hamza, nukta and
 * dots that not everybody types.
 */
export function plainParts(text: string): string {
  const parts = plainDigits(text)
    .toLowerCase()
    // Vietnamese counts its weekdays.
    .replace(/thứ \d/, "")
    .normalize("NFD")
    .replace(/\p{Script=Inherited}|\u093c|\.(?=\p{L})/gu, "")
    // Hebrew writes "in" and "of" onto the month, and has no month that begins like them.
    .replace(/(^|\P{L})[בל](?=\p{L})/gu, "$1")
    .replaceAll("ı", "i")
    .match(/\d+|[\p{L}\p{M}]+/gu);
  return ` ${parts?.join(" ")} `;
}

function namesIn(language: string) {
  const names = known.get(language) ?? months.map((month) => namesOf(month, language));
  known.set(language, names);
  return names;
}

function namesOf(month: number, language: string): string[] {
  const date = new Date(2001, month, 1);
  const withDay = (month: "long" | "short") =>
    new Intl.DateTimeFormat(`${language}-u-ca-gregory-nu-latn`, { month, day: "numeric" })
      .formatToParts(date)
      .find(({ type }) => type === "month")!.value;
  const named = dayjs(date).locale(language);
  // Of a language that isn't loaded, dayjs gives the names of the current one.
  const alone = named.locale() === language ? ["MMMM", "MMM"].map((pattern) => named.format(pattern)) : [];
  const names = [...alone, withDay("long"), withDay("short")];
  // "5月" and "tháng 5" are read as numbers.
  return names.filter((name) => !/\d/.test(name)).map(plainParts);
}

/** The month that stands in a date as a word, unless it could be several. The first of the languages goes before the others. */
export function namedMonth(parts: string, languages: readonly string[]): number | undefined {
  // In front of another month, it is a weekday: "mar 7 mag 1985".
  const withoutFirst = parts.slice(parts.indexOf(" ", 1));
  const found = [withoutFirst, parts].flatMap((text) =>
    languages.map((language) => monthsIn(text, language)),
  );
  const [month, ...others] = found.find(({ length }) => length > 0) ?? [];
  return others.length > 0 ? undefined : month;
}

function monthsIn(text: string, language: string): number[] {
  const monthsWith = (isThere: (name: string) => boolean) =>
    months.filter((month) => namesIn(language)[month]!.some(isThere));
  const named = monthsWith((name) => text.includes(name));
  if (named.length > 0) return named;
  // "de" stands between the parts of a date, and is no December.
  const beginnings = text.match(/ \p{L}[\p{L}\p{M}]{2,}/gu) ?? [];
  return monthsWith((name) => beginnings.some((beginning) => name.startsWith(beginning)));
}
