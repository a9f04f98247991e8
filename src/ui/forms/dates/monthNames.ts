import { dayjs } from "../../../core/support/dates/dates";

const months = Array.from({ length: 12 }, (_, month) => month);

/** By language: all that each month is called, be it alone or with its day. */
const known = new Map<string, readonly (readonly string[])[]>();

/** Capitals, accents, blanks and full stops aside. In Thai, what stands above and below letters is no accent. */
const plain = (text: string) =>
  text
    .toLowerCase()
    .normalize("NFD")
    .replace(/[\u0300-\u036f]|[^\p{L}\p{M}\p{N}]/gu, "")
    .replaceAll("ı", "i");

function namesIn(language: string) {
  const names = known.get(language) ?? months.map((month) => namesOf(month, language).map(plain));
  known.set(language, names);
  return names;
}

function namesOf(month: number, language: string): string[] {
  const date = new Date(2001, month, 1);
  const written = (options: Intl.DateTimeFormatOptions) =>
    new Intl.DateTimeFormat(`${language}-u-ca-gregory-nu-latn`, options)
      .formatToParts(date)
      .find(({ type }) => type === "month")!.value;
  return [
    ...["MMMM", "MMM"].map((pattern) => dayjs(date).locale(language).format(pattern)),
    ...(["long", "short"] as const).flatMap((month) => [
      written({ month }),
      written({ month, day: "numeric" }),
    ]),
  ];
}

const monthsWith = (language: string, fits: (name: string) => boolean) =>
  months.filter((month) => namesIn(language)[month]!.some(fits));

/** The months whose names begin like a text. English ones are understood where the language has none. */
export function monthsFrom(text: string, language: string): number[] {
  const start = plain(text);
  if (!start) return [];
  const own = monthsWith(language, (name) => name.startsWith(start));
  return own.length > 0 || language === "en" ? own : monthsFrom(text, "en");
}

/** The month that a text means; nothing when it could be several. */
export function monthNamed(text: string, language: string): number | undefined {
  const name = plain(text);
  const called = monthsWith(language, (other) => other === name);
  const [month, ...others] = called.length > 0 ? called : monthsFrom(text, language);
  return others.length === 0 ? month : undefined;
}
