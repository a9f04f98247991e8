import { type Dayjs, machineFormat } from "../../core/support/dates/dates";
import { mapInSlices } from "../../core/support/timing/mapInSlices";
import type { OrgDashboardRow } from "./OrgDashboardService";

type Period = "day" | "week" | "month";

export type TimeSeriesResult = {
  /** The periods in the order of time. */
  labels: readonly { key: string; iso: string }[];
  /** The values that occur, in the order of their first appearance. */
  axis: readonly string[];
  /** How many rows a period has of each value. What has none is missing. */
  stream: ReadonlyMap<string, ReadonlyMap<string, number>>;
};

const patterns: Record<Period, string> = { day: "YYYY-MM-DD", week: "GGGG-WW", month: "YYYY-MM" };

/** Stands for an empty value. */
const none = "$";

/** Turns rows of activity into periods, and counts them there by one of their fields. */
export const TimeSeries = {
  async reduceStream(
    from: Dayjs,
    until: Dayjs,
    rows: readonly OrgDashboardRow[],
    period: Period,
    dimension: "grouping" | "destinationName" = "grouping",
  ): Promise<TimeSeriesResult> {
    const axis = new Set<string>();
    const stream = new Map<string, Map<string, number>>();
    const keyOf = periodKeys(period);
    await mapInSlices(rows, (row) => {
      const value = row[dimension] || none;
      const key = keyOf(row.date ?? "");
      const counts = stream.get(key) ?? new Map<string, number>();
      if (counts.size === 0) stream.set(key, counts);
      counts.set(value, (counts.get(value) ?? 0) + 1);
      axis.add(value);
    });
    return { labels: labelsOf(from, until, period), axis: [...axis], stream };
  },
};

function labelsOf(from: Dayjs, until: Dayjs, period: Period): TimeSeriesResult["labels"] {
  const end = until.add(1, period);
  const labels: { key: string; iso: string }[] = [];
  for (let time = from; !time.isAfter(end); time = time.add(1, period)) {
    labels.push({ key: machineFormat(time, patterns[period]), iso: time.toISOString() });
  }
  return labels;
}

/** Years of activity have many rows on few days: each day is written as its period only once. */
function periodKeys(period: Period): (date: string) => string {
  const known = new Map<number, string>();
  return (text) => {
    // Without a time, browsers would read the day as one in Greenwich.
    const date = new Date(text.length === 10 ? `${text}T00:00` : text);
    const day = (date.getFullYear() * 12 + date.getMonth()) * 31 + date.getDate();
    const key = known.get(day) ?? machineFormat(date, patterns[period]);
    known.set(day, key);
    return key;
  };
}
