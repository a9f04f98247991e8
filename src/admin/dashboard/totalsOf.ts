import type { TimeSeriesResult } from "./TimeSeries";

/** How many rows each period has, whatever their value. */
export function totalsOf({ labels, stream }: TimeSeriesResult): number[] {
  return labels.map(({ key }) => {
    const counts = stream.get(key)?.values() ?? [];
    return [...counts].reduce((total, count) => total + count, 0);
  });
}
