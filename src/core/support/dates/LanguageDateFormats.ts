import { spokenLanguage } from "../platform/spokenLanguage";

const general = {
  year: "YYYY",
  week: "YYYY MMM",
  weekday: "ddd D MMM",
  day: "ddd MMMM D",
  month: "D MMM",
  monthOnly: "MMM",
  weeklyHeader: "D MMM",
  monthTitle: "MMM YYYY",
  agendaDate: "ddd",
  agendaDay: "D",
  shortHour: "LT",
  standardHour: "LT",
};

type DateFormatKind = keyof typeof general;

const DateFormatTables: Record<string, Record<DateFormatKind, string>> = {
  default: general,
  en: { ...general, week: "MMM YYYY", weeklyHeader: "MMM D", shortHour: "h:mm", standardHour: "h:mma" },
  ja: {
    year: "YYYY年",
    week: "YYYY年MMM",
    weekday: "MMM Do (ddd)",
    day: "ll",
    month: "Do MMM",
    monthOnly: "MMM",
    weeklyHeader: "MMM Do",
    monthTitle: "YYYY年MMM",
    agendaDate: "Do",
    agendaDay: "(ddd)",
    shortHour: "H:mm",
    standardHour: "H:mm",
  },
};

/** How the current language writes the dates that the screens show. */
export const LanguageDateFormats = {
  /** Kinds come from stored documents too; an unknown one gives the language's short date. */
  formatForLang(kind: DateFormatKind | (string & {})): string {
    const table = DateFormatTables[spokenLanguage.code] ?? general;
    return Object.hasOwn(table, kind) ? table[kind as DateFormatKind] : "ll";
  },
};
