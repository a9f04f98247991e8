import { type Dayjs, dayjs, inGivenOrder } from "../../core/support/dates/dates";
import { periodKey } from "../../core/support/dates/periodKey";

export type DateLike = Dayjs | Date | string | number;

/** One bucket of a time axis: its key, what people read, and its start as an instant. */
export type SeriesLabel = { key: string; label: string; iso: string };

export type LabelLimits = { takeLast?: number; takeFirst?: number };

/** More buckets than any screen has room for: such a step was written by mistake. The newest are shown. */
const mostLabels = 2000;

/** Of the patterns that all labels are written by. */
const longestPattern = 50;

/** Of the patterns of all labels together. Weeks, names of time zones and parts of a step take as long as many. */
const mostLetters = 60_000;
const lettersFor: Record<string, number> = { w: 30, W: 30, z: 250 };
const lettersPerStepPart = 10;

const stepUnits = ["year", "month", "week", "day", "hour", "minute", "second"] as const;
type Step = { unit: (typeof stepUnits)[number]; amount: number }[];

/** The ordered buckets of a chart's time axis. */
export const TimeSeriesLabels = {
  calcLabels(
    spec: string,
    from: DateLike | null | undefined,
    to: DateLike | null | undefined,
    { takeLast, takeFirst }: LabelLimits = {},
  ): SeriesLabel[] | undefined {
    if (!from || !to) return undefined;
    const { key, label, duration, align } = TimeSeriesLabels.parseTimeSeries(spec);
    // Where weeks begin on Sunday, their first day still belongs to the ISO week before.
    const unit = align === "week" && key.includes("WW") ? "isoWeek" : align;
    const aligned = unit ? dayjs(from).startOf(unit as "day") : dayjs(from);
    const [start, end] = dayjs(to).isBefore(aligned) ? [dayjs(to), aligned] : [aligned, dayjs(to)];
    const step = readStep(duration);
    // A step may be so long that no date lies behind it.
    if (step.length === 0 || !start.isValid() || !end.isValid() || !advanced(start, step).isValid())
      return [];

    const count = stepCount(start, end, step);
    const letters = [...key, ...label].reduce(
      (sum, letter) => sum + (lettersFor[letter] ?? 1),
      lettersPerStepPart * step.length,
    );
    const most = Math.min(mostLabels, Math.ceil(mostLetters / letters));
    const first = Math.max(0, count - Math.min(takeLast || most, most));
    const shown = Math.min(count - first, takeFirst || most);
    return Array.from({ length: shown }, (_, index) => {
      const date = advanced(start, step, first + index);
      return {
        key: periodKey(date, key),
        label: TimeSeriesLabels.processLabel(label, date, step),
        iso: date.toISOString(),
      };
    });
  },

  /** Reads "key pattern; label pattern; step; alignment". What is absent has a default, what is empty stays so. */
  parseTimeSeries(spec: string): { key: string; label: string; duration: string; align?: string } {
    const [key = "YYYY-MM-DD", label = "DD ddd", duration = "P1D", align] = spec
      .split(";")
      .map((part) => part.trim().slice(0, longestPattern));
    return { key, label, duration, align };
  },

  processLabel(pattern: string, date: Dayjs, step: Step): string {
    if (pattern === "day") return date.date() === 1 ? date.format("MMM") : date.format("D-dd");
    if (pattern === "week") {
      const isEnglish = date.locale() === "en";
      return `${date.format("MMM D")}-${advanced(date, step).format(isEnglish ? "D" : "MMM D")}`;
    }
    return date.format(inGivenOrder(pattern));
  },
};

/** The buckets of many dates. Dispatches share their days, and writing a date is the slowest part of reading them. */
export function keyOfDay(pattern: string): (when: DateLike | null | undefined) => string {
  const keys = new Map<DateLike | null | undefined, string>();
  return (when) => {
    let key = keys.get(when);
    if (key === undefined) {
      key = periodKey(when ?? "", pattern);
      keys.set(when, key);
    }
    return key;
  };
}

/** The parts of an ISO 8601 duration. Without a positive part, or when it can't be read, there are none. */
function readStep(duration: string): Step {
  const parts = duration.match(
    /^P(?:(\d+)Y)?(?:(\d+)M)?(?:(\d+)W)?(?:(\d+)D)?(?:T(?:(\d+)H)?(?:(\d+)M)?(?:(\d+)S)?)?$/,
  );
  return stepUnits
    .map((unit, index) => ({ unit, amount: Number(parts?.[index + 1] ?? 0) }))
    .filter(({ amount }) => amount > 0);
}

/**
 * By the calendar: a month has its own length, and a day may have 23 hours. Counted from the start, since a day that
 * lacks its midnight must not take it from all that follow.
 */
function advanced(start: Dayjs, step: Step, times = 1): Dayjs {
  return step.reduce((reached, { unit, amount }) => reached.add(amount * times, unit), start);
}

/** How many buckets begin from the start to the end. */
function stepCount(start: Dayjs, end: Dayjs, step: Step): number {
  let count = Math.floor(end.diff(start) / advanced(start, step).diff(start)) + 1;
  while (count > 1 && advanced(start, step, count - 1).isAfter(end)) count--;
  while (!advanced(start, step, count).isAfter(end)) count++;
  return count;
}
