import { dayOf } from "../../../core/support/dates/dates";
import { plainDigits } from "../../../core/support/numbers/plainDigits";
import { namedMonth, plainParts } from "./monthNames";

/** In which order somebody writes day, month and year. */
export type DayOrder = "dmy" | "mdy" | "ymd";

const allOrders: readonly DayOrder[] = ["dmy", "mdy", "ymd"];

export type Writing = {
  /** Those in which the months may be named; the first goes before the others. */
  languages: readonly string[];
  /** The person's own; the first that gives a day counts. The last is that of dates with the month as a word. */
  orders: readonly DayOrder[];
  /** Of "12.5.35", the latest year that is meant. */
  latestYear: number;
};

/**
 * The day that somebody means, as "YYYY-MM-DD": "5 de mayo de 1979", "5/5/79", "١٤ مايو ١٩٨٥", "2522-05-05", "昭和54年5月5日".
 * Nothing for a text that is no date, or could be several.
 */
export function typedDay(text: string, { languages, orders, latestYear }: Writing): string | undefined {
  const parts = plainParts(withoutEra(text));
  const numbers = parts.match(/\d+/g) ?? [];
  // Where years are also counted otherwise, "28" may be 1928, 2528 or the 28th of an era.
  const hasShortYears = !languages.some((language) => /^(th|ja|zh-tw)/i.test(language));

  function read(month?: number): string | undefined {
    const readBy = (order: DayOrder, isOwn: boolean) => {
      const places = month === undefined ? order : order.replace("m", "");
      const digits = numbers.length === 1 ? split(numbers[0]!, order) : numbers;
      if (digits.length !== places.length) return undefined;
      const at = (place: string) => digits[places.indexOf(place)]!;
      const year = Number(at("y"));
      const isShort = at("y").length < 3;
      // "31.2.05" isn't meant as 2031, nor "051985" as the 19th of May.
      if (isShort && !(hasShortYears && (isOwn || (year > 31 && numbers.length > 1)))) return undefined;
      return existingDay(wholeYear(year, latestYear), month ?? Number(at("m")) - 1, Number(at("d")));
    };
    const daysBy = (all: readonly DayOrder[], isOwn: boolean) => [
      ...new Set(all.flatMap((order) => readBy(order, isOwn) ?? [])),
    ];
    const own = daysBy(month === undefined ? orders : orders.slice(-1), true);
    // Who writes "2004-05-03" and "040503" may still mean the third by "3/5 04".
    if (own.length > 0 && / (\d\d){2,4} /.test(parts)) return own[0];
    const [day, ...others] = own.length > 0 ? own : daysBy(allOrders, false);
    return others.length > 0 ? undefined : day;
  }

  return read(namedMonth(parts, languages)) ?? read();
}

/** The year before the first of each era. */
const eras: Record<string, number> = {
  民國: 1911,
  大正: 1911,
  昭和: 1925,
  平成: 1988,
  令和: 2018,
  T: 1911,
  S: 1925,
  H: 1988,
  R: 2018,
};

/** "平成元年5月3日" is "1989年5月3日", and so is "H1.5.3". */
const withoutEra = (text: string) =>
  plainDigits(text.trim())
    .replace("元年", "1年")
    .replace(/(民國|大正|昭和|平成|令和|^[TSHR])\s*(\d+)/, (_, era, year) =>
      String(eras[era]! + Number(year)),
    );

/** "14051985", "140585" */
function split(digits: string, order: DayOrder): string[] {
  const { length } = digits;
  if (length !== 8 && length !== 6) return [];
  const [first, second] = order === "ymd" ? [length - 4, length - 2] : [2, 4];
  return [digits.slice(0, first), digits.slice(first, second), digits.slice(second)];
}

/** Thai calendars are 543 years ahead. */
function wholeYear(year: number, latest: number): number {
  if (year < 100) return year + 100 * Math.floor((latest - year) / 100);
  return year >= 2400 && year < 2700 ? year - 543 : year;
}

/** Years before 1600 are those of other calendars: 1405 is 1985 in one, and 2026 in another. */
function existingDay(year: number, month: number, day: number): string | undefined {
  const date = new Date(year, month, day);
  return year >= 1600 && year < 10_000 && date.getMonth() === month && date.getDate() === day
    ? dayOf(date)
    : undefined;
}
