import { type Dayjs, dayjs, machineFormat } from "../../core/support/dates";

type DateLike = Dayjs | Date | string | number;

/** One bucket of a time axis: its key, what people read, and its start as an instant. */
export type SeriesLabel = { key: string; label: string; iso: string };

export type LabelLimits = { takeLast?: number; takeFirst?: number };

/** More buckets than any screen has room for: such a step was written by mistake. */
const mostLabels = 100_000;

type Step = ReturnType<typeof dayjs.duration>;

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
    const aligned = align ? dayjs(from).startOf(align as "day") : dayjs(from);
    const [start, end] = dayjs(to).isBefore(aligned) ? [dayjs(to), aligned] : [aligned, dayjs(to)];
    const step = dayjs.duration(duration);
    const count = end.diff(start) / step.asMilliseconds();
    if (!(step.asMilliseconds() > 0 && count < mostLabels)) return [];

    let labels: SeriesLabel[] = [];
    for (let date = start; !date.isAfter(end); date = date.add(step)) {
      labels.push({
        key: machineFormat(date, key),
        label: TimeSeriesLabels.processLabel(label, date, step),
        iso: date.toISOString(),
      });
    }
    if (takeLast) labels = labels.slice(-takeLast);
    if (takeFirst) labels = labels.slice(0, takeFirst);
    return labels;
  },

  /** Reads "key pattern; label pattern; step; alignment". What is absent has a default, what is empty stays so. */
  parseTimeSeries(spec: string): { key: string; label: string; duration: string; align?: string } {
    const [key = "YYYY-MM-DD", label = "DD ddd", duration = "P1D", align] = spec
      .split(";")
      .map((part) => part.trim());
    return { key, label, duration, align };
  },

  processLabel(pattern: string, date: Dayjs, step: Step): string {
    if (pattern === "day") return date.date() === 1 ? date.format("MMM") : date.format("D-dd");
    if (pattern === "week") return `${date.format("MMM D")}-${date.add(step).format("D")}`;
    return date.format(pattern);
  },
};
