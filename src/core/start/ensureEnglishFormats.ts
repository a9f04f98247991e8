/*
 * Checks whether the web view's Intl can format English and, if not, puts two small English
 * formatters in its place. Numbers are built from toFixed and a pattern for the commas; dates are
 * turned into a Day.js pattern. The replacements cover only the options that they read, and ignore
 * the requested locale. It must run before the first screen formats anything, as startApp sees to.
 */
import { dayjs } from "../support/dates/dates";

/** Some web views ship without locale data, and then every number and date on the screens would fail. */
export function ensureEnglishFormats(): void {
  const facility = globalThis.Intl as typeof Intl | undefined;
  if (!facility) {
    Object.assign(globalThis, {
      Intl: { NumberFormat: EnglishNumberFormat, DateTimeFormat: EnglishDateTimeFormat },
    });
    return;
  }
  const formatters = [facility.DateTimeFormat, facility.NumberFormat, facility.PluralRules].filter(
    Boolean,
  ) as { supportedLocalesOf(locales: string[]): string[] }[];
  // The length is checked because every() is true for an empty list, which would let an Intl
  // without formatters pass.
  const isComplete =
    formatters.length > 0 &&
    formatters.every((formatter) => formatter.supportedLocalesOf(["en"]).length === 1);
  if (!isComplete) {
    // Only these two are overwritten on the existing object, so its PluralRules stay.
    Object.assign(facility, { NumberFormat: EnglishNumberFormat, DateTimeFormat: EnglishDateTimeFormat });
  }
}

function supportedLocalesOf(locales: string | string[] = []): string[] {
  // Takes one locale or a list. As "en" is kept, the replacements themselves pass the check above.
  return [locales].flat().filter((locale) => locale.startsWith("en"));
}

class EnglishNumberFormat {
  static supportedLocalesOf = supportedLocalesOf;

  constructor(
    _locales?: string | string[],
    private readonly options: Intl.NumberFormatOptions = {},
  ) {}

  /**
   * An arrow function, so it can be handed on without its object, as in
   * values.map(formatter.format).
   */
  format = (value: number): string => {
    const { style, minimumFractionDigits: least = 0, useGrouping = true } = this.options;
    const isPercent = style === "percent";
    // At most three decimals by default, or none for a percentage, but never fewer than the
    // required minimum.
    const most = Math.max(least, this.options.maximumFractionDigits ?? (isPercent ? 0 : 3));
    const [whole = "", decimals = ""] = (isPercent ? value * 100 : value).toFixed(most).split(".");
    // A comma goes wherever the digits left are a multiple of three: 12345 becomes 12,345. \B
    // keeps one from standing before the first digit, also after a minus sign.
    const grouped = useGrouping ? whole.replace(/\B(?=(\d{3})+$)/g, ",") : whole;
    // Zeros at the end go, except within the minimum: 1.5 comes as "500" and leaves "5", or "50"
    // when two decimals are required.
    const kept = decimals.slice(0, least) + decimals.slice(least).replace(/0+$/, "");
    return `${grouped}${kept && `.${kept}`}${isPercent ? "%" : ""}`;
  };

  formatToParts(value: number) {
    return [{ type: "literal", value: this.format(value) }];
  }

  resolvedOptions() {
    return { locale: "en", numberingSystem: "latn", ...this.options };
  }
}

/**
 * The order of the keys is the order in which the parts are written.
 */
const dateParts = {
  weekday: { short: "ddd", long: "dddd" },
  month: { numeric: "M", "2-digit": "MM", short: "MMM", long: "MMMM" },
  day: { numeric: "D", "2-digit": "DD" },
  year: { numeric: "YYYY", "2-digit": "YY" },
};

class EnglishDateTimeFormat {
  static supportedLocalesOf = supportedLocalesOf;

  constructor(
    _locales?: string | string[],
    private readonly options: Intl.DateTimeFormatOptions = {},
  ) {}

  format = (date: Date | number = Date.now()): string => {
    const { weekday, month, day, year, hour, minute, second, hour12 = true } = this.options;
    const wanted = { weekday, month, day, year };
    const named = Object.entries(dateParts).flatMap(([part, patterns]) => {
      const width = wanted[part as keyof typeof wanted];
      // A width without a pattern, such as "narrow", takes the first one of its part.
      return width ? [(patterns as Record<string, string>)[width] ?? Object.values(patterns)[0]!] : [];
    });
    // Slashes are for numeric dates, as in 2/10/2019; a weekday or a named month brings spaces, as
    // in Feb 10.
    const isNumeric = !weekday && (!month || /digit|numeric/.test(month));
    // Hour or minute alone gives both: five past three in the afternoon is "3:05 PM", or "15:05"
    // without hour12.
    const time = hour || minute ? `${hour12 ? "h" : "HH"}:mm${second ? ":ss" : ""}${hour12 ? " A" : ""}` : "";
    const pattern = [named.join(isNumeric ? "/" : " "), time].filter(Boolean).join(", ");
    // The locale is set here because dates may be set to another language elsewhere. Without any
    // wanted part, the full numeric date is written.
    return dayjs(date)
      .locale("en")
      .format(pattern || "M/D/YYYY");
  };

  formatToParts(date?: Date | number) {
    return [{ type: "literal", value: this.format(date) }];
  }

  resolvedOptions() {
    return { locale: "en", calendar: "gregory", numberingSystem: "latn", timeZone: "UTC", ...this.options };
  }
}
