import { type Dayjs, dayjs } from "../../core/support/dates/dates";

export const DateTextFormat = {
  /** In a pattern, or with "fromNow" relative to now in the language's words. */
  format(format: string | undefined, date?: Dayjs | Date | string | number | null): string | undefined {
    if (!date) return undefined;
    return format === "fromNow" ? dayjs(date).fromNow() : dayjs(date).format(format || "ll");
  },
};
