import { dayOf } from "../../../core/support/dates/dates";
import { monthIn, partsOf } from "./monthNames";

/** In which order somebody writes day, month and year. */
export type DayOrder = "dmy" | "mdy" | "ymd";

const orders: readonly DayOrder[] = ["dmy", "mdy", "ymd"];

export type Writing = {
  /** Those in which the months may be named; the first goes before the others. */
  languages: readonly string[];
  order: DayOrder;
  /** Of "12.5.35", the latest year that is meant. */
  latestYear: number;
};

/**
 * The day that somebody means, as "YYYY-MM-DD": "5 de mayo de 1979", "5/5/79", "١٤ مايو ١٩٨٥", "2522-05-05". Nothing for
 * a text that is no date, or could be several.
 */
export function typedDay(text: string, { languages, order, latestYear }: Writing): string | undefined {
  const parts = partsOf(text);
  const named = languages.map((language) => monthIn(parts, language)).find(Boolean);
  const [month, ...others] = new Set(named?.map((found) => found.month));
  if (others.length > 0) return undefined;

  const rest = named ? parts.toSpliced(named[0]!.start, named[0]!.length) : parts;
  const numbers = rest.filter((part) => /\d/.test(part));
  // Beside further words, "54" may be a year of another calendar: 昭和54年 is 1979.
  const isBare = numbers.length === rest.length;
  const read = (by: DayOrder, isOwn: boolean) => {
    const places = month === undefined ? by : by.replace("m", "");
    const digits = numbers.length === 1 ? split(numbers[0]!, places) : numbers;
    if (digits.length !== places.length) return undefined;
    const at = (place: string) => digits[places.indexOf(place)]!;
    const year = Number(at("y"));
    // "31.2.05" isn't meant as 2031.
    if (at("y").length < 3 && !(isBare && (isOwn || year > 31))) return undefined;
    return existingDay(wholeYear(year, latestYear), month ?? Number(at("m")) - 1, Number(at("d")));
  };
  const own = read(order, true);
  if (own) return own;
  const [day, ...otherDays] = new Set(orders.map((by) => read(by, false)).filter(Boolean));
  return otherDays.length > 0 ? undefined : day;
}

/** "14051985" */
function split(digits: string, places: string): string[] {
  if (digits.length !== 8 || places.length !== 3) return [];
  return places === "ymd"
    ? [digits.slice(0, 4), digits.slice(4, 6), digits.slice(6)]
    : [digits.slice(0, 2), digits.slice(2, 4), digits.slice(4)];
}

/** Thai calendars are 543 years ahead. */
function wholeYear(year: number, latest: number): number {
  if (year < 100) return year + 100 * Math.floor((latest - year) / 100);
  return year >= 2400 && year < 2700 ? year - 543 : year;
}

function existingDay(year: number, month: number, day: number): string | undefined {
  const date = new Date(year, month, day);
  return year >= 1000 && date.getMonth() === month && date.getDate() === day ? dayOf(date) : undefined;
}
