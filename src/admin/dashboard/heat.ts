import { textOn } from "../../core/support/brand/colors";
import type { TimeSeriesResult } from "./TimeSeries";

type Heat = {
  /** The values, the most frequent first. */
  values: readonly string[];
  /** The smallest and largest count that a period has of any value. */
  low: number;
  high: number;
};

export function heatOf({ axis, stream }: TimeSeriesResult): Heat {
  const totals = new Map<string, number>();
  let [low, high] = [Number.POSITIVE_INFINITY, 0];
  for (const counts of stream.values()) {
    for (const [value, count] of counts) {
      totals.set(value, (totals.get(value) ?? 0) + count);
      low = Math.min(low, count);
      high = Math.max(high, count);
    }
  }
  return { values: axis.toSorted((one, other) => totals.get(other)! - totals.get(one)!), low, high };
}

/** The more, the darker. Where all counts are the same there is nothing to compare, and so no colour. */
export function heatStyle(count: number, { low, high }: Heat, hue: number) {
  if (low >= high) return undefined;
  if (count === 0) return { background: "#fff", color: "#666" };
  const light = 0.5 - ((count - low) / (high - low)) * 0.5;
  const percent = (share: number) => `${Math.round(share * 100)}%`;
  const background = `hsl(${hue} ${percent(light + 0.3)} ${percent(light + 0.45)})`;
  return { background, color: textOn(background) };
}
