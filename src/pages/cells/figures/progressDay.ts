import { calcDate } from "../../../core/programs/programDays";
import { dayjs } from "../../../core/support/dates/dates";

export type ProgressSettings = {
  /** Where the first day begins, and how many there are. */
  start?: string;
  length?: number;
  /** The first day on which the cell shows, mostly one before the start; and for how many days after the end. */
  min?: number;
  max?: number;
  background?: string;
  color?: string;
  image?: string;
  title?: string;
  /** Texts by day, or for "pre", "active" and "post". "$day" in them is the number of days. */
  match?: Record<string, string>;
  /** "week" counts weeks. */
  scope?: string;
};

type ProgressDay = { day: number; percent: number; isActive: boolean; text: string };

/** Where a day stands in the period; nothing when the cell doesn't show on it. */
export function progressDay(date: Date, settings: ProgressSettings): ProgressDay | undefined {
  const { start, length, min, max, background, match = {} } = settings;
  if (!start || !length || !min || !max || !background) return undefined;
  // A page of today carries a time: its day has begun, and counts.
  const hasBegun = !dayjs(date).isSame(dayjs(date).startOf("day"));
  const day = calcDate(start, date) - (hasBegun ? 0 : 1);
  if (!(day >= min && day <= length + max)) return undefined;

  const phase = day < 0 ? "pre" : day > length ? "post" : "active";
  return {
    day,
    percent: Math.max(0, Math.min(100, Math.round((day / length) * 100))),
    isActive: day > 0 && day < length,
    text: (match[String(day)] ?? match[phase] ?? "").replace("$day", String(Math.abs(day))),
  };
}
