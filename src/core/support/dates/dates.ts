import dayjs, { type Dayjs, type PluginFunc } from "dayjs";
import advancedFormat from "dayjs/plugin/advancedFormat";
import customParseFormat from "dayjs/plugin/customParseFormat";
import dayOfYear from "dayjs/plugin/dayOfYear";
import duration from "dayjs/plugin/duration";
import isBetween from "dayjs/plugin/isBetween";
import isoWeek from "dayjs/plugin/isoWeek";
import isSameOrAfter from "dayjs/plugin/isSameOrAfter";
import isSameOrBefore from "dayjs/plugin/isSameOrBefore";
import localeData from "dayjs/plugin/localeData";
import localizedFormat from "dayjs/plugin/localizedFormat";
import quarterOfYear from "dayjs/plugin/quarterOfYear";
import relativeTime from "dayjs/plugin/relativeTime";
import timezone from "dayjs/plugin/timezone";
import utc from "dayjs/plugin/utc";
import weekday from "dayjs/plugin/weekday";
import weekOfYear from "dayjs/plugin/weekOfYear";
import weekYear from "dayjs/plugin/weekYear";

const dateInWords = /\[[^\]]*]|D{3,}|(?:(?:D{1,2}|YYYY),? )*M{3,4}(?:,? (?:D{1,2}(?![Do])|YYYY))*/g;

/** By language and pattern: to make one takes far longer than to use it. */
const ownFormats = new Map<string, Intl.DateTimeFormat>();

function ownFormat(language: string, words: string): Intl.DateTimeFormat {
  const key = `${language} ${words}`;
  const format =
    ownFormats.get(key) ??
    new Intl.DateTimeFormat(`${language}-u-ca-gregory-nu-latn`, {
      day: words.includes("D") ? "numeric" : undefined,
      month: words.includes("MMMM") ? "long" : "short",
      year: words.includes("Y") ? "numeric" : undefined,
    });
  ownFormats.set(key, format);
  return format;
}

/** The client's patterns put day, month and year in the English order. Every other language has its own. */
function inOwnOrder(pattern: string, date: Dayjs): string {
  const language = date.locale();
  if (language === "en") return pattern;
  const day = new Date(date.year(), date.month(), date.date());
  return pattern.replace(dateInWords, (words) =>
    words.startsWith("[") || !words.includes(" ") ? words : `[${ownFormat(language, words).format(day)}]`,
  );
}

/** For a pattern that an org wrote: its dates stand in that order in every language. */
export const inGivenOrder = (pattern: string): string =>
  pattern.replace(/\[[^\]]*]| /g, (part) => (part === " " ? "[ ]" : part));

/** Documents hold patterns, and what is longer is none. */
const longestPattern = 100;

/** Stored patterns use these tokens, which dayjs leaves as letters: day of the year, ISO and local weekday number. */
const storedPatternTokens: PluginFunc = (_options, dayjsClass) => {
  const format = dayjsClass.prototype.format;
  dayjsClass.prototype.format = function (this: Dayjs, stored?: string) {
    const pattern = stored?.slice(0, longestPattern);
    if (!pattern || !this.isValid()) return format.call(this, pattern);
    const complete = inOwnOrder(pattern, this).replace(/\[[^\]]*]|D{1,4}o?|E|e/g, (token) => {
      switch (token) {
        case "DDD":
          return `[${this.dayOfYear()}]`;
        case "DDDD":
          return `[${String(this.dayOfYear()).padStart(3, "0")}]`;
        case "E":
          return `[${this.isoWeekday()}]`;
        case "e":
          return `[${this.weekday()}]`;
        default:
          return token;
      }
    });
    return format.call(this, complete);
  };
};

for (const plugin of [
  advancedFormat,
  customParseFormat,
  dayOfYear,
  duration,
  isBetween,
  isoWeek,
  isSameOrAfter,
  isSameOrBefore,
  localeData,
  localizedFormat,
  quarterOfYear,
  relativeTime,
  utc,
  timezone,
  weekday,
  weekOfYear,
  weekYear,
  storedPatternTokens,
] as PluginFunc[]) {
  dayjs.extend(plugin);
}

/** Where dayjs names a language otherwise than the client does. */
const dayjsNames: Record<string, string> = { no: "nb", zh: "zh-cn", tl: "tl-ph" };

const languageData: Record<string, () => Promise<unknown>> = {
  ar: () => import("./arabicDates"),
  cs: () => import("dayjs/locale/cs"),
  da: () => import("dayjs/locale/da"),
  de: () => import("dayjs/locale/de"),
  el: () => import("dayjs/locale/el"),
  es: () => import("dayjs/locale/es"),
  fi: () => import("dayjs/locale/fi"),
  fr: () => import("dayjs/locale/fr"),
  hu: () => import("dayjs/locale/hu"),
  id: () => import("dayjs/locale/id"),
  it: () => import("dayjs/locale/it"),
  ja: () => import("dayjs/locale/ja"),
  ko: () => import("dayjs/locale/ko"),
  ms: () => import("dayjs/locale/ms"),
  nb: () => import("dayjs/locale/nb"),
  nl: () => import("dayjs/locale/nl"),
  pl: () => import("dayjs/locale/pl"),
  pt: () => import("dayjs/locale/pt"),
  ru: () => import("dayjs/locale/ru"),
  sv: () => import("dayjs/locale/sv"),
  th: () => import("dayjs/locale/th"),
  "tl-ph": () => import("dayjs/locale/tl-ph"),
  tr: () => import("dayjs/locale/tr"),
  vi: () => import("dayjs/locale/vi"),
  "zh-cn": () => import("dayjs/locale/zh-cn"),
  "zh-tw": () => import("dayjs/locale/zh-tw"),
};

/** The name under which dayjs, and the date pickers with it, know one of the client's languages. */
export function dateLocaleName(language: string): string {
  return dayjsNames[language] ?? language;
}

let wantedLocale = "en";

/** Writes dates in the language from now on. An unknown language, or one that fails to load, leaves the current one. */
export async function setDateLanguage(language: string): Promise<void> {
  const name = dateLocaleName(language);
  wantedLocale = name;
  const load = languageData[name];
  if (!load && name !== "en") return;
  await load?.();
  // Of two changes in a row the later one counts, whichever file arrives first.
  if (wantedLocale === name) dayjs.locale(name);
}

/** A date as it is stored, sent and compared, whatever language the client speaks. */
export function machineFormat(date: Dayjs | Date | string | number, pattern = "YYYY-MM-DD"): string {
  return dayjs(date).locale("en").format(pattern);
}

/** The day of a date on this device. Thousands of records ask for it at once, and a pattern would take most of their time. */
export function dayOf(date: Date): string {
  return [date.getFullYear(), date.getMonth() + 1, date.getDate()]
    .map((part) => String(part).padStart(2, "0"))
    .join("-");
}

export { type Dayjs, dayjs };
