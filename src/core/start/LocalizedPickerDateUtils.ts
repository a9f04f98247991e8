/*
 * Extends the Day.js adapter of the date pickers so that its headers use the formats of
 * LanguageDateFormats. The weekday header is fixed when an instance is made, while the month title
 * is looked up at each call.
 */
import { AdapterDayjs } from "@mui/x-date-pickers/AdapterDayjs";
import type { Dayjs } from "dayjs";
import { dateLocaleName } from "../support/dates/dates";
import { LanguageDateFormats } from "../support/dates/LanguageDateFormats";

/** Lets the date pickers write their headers as the current language does. Takes the client's language codes. */
export class LocalizedPickerDateUtils extends AdapterDayjs {
  constructor(options: { locale?: string; formats?: object } = {}) {
    const header = LanguageDateFormats.formatForLang("weekday");
    super({
      locale: options.locale && dateLocaleName(options.locale),
      formats: { normalDate: header, normalDateWithWeekday: header, ...options.formats },
    });
    // Taken before the property is overwritten below; otherwise the new function would call
    // itself.
    const format = this.formatByString;
    const calendarHeader = `${this.formats.month} ${this.formats.year}`;
    this.formatByString = (value: Dayjs, pattern: string) =>
      format(value, pattern === calendarHeader ? LanguageDateFormats.formatForLang("monthTitle") : pattern);
  }
}
