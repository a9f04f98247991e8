import type { SeriesLabel } from "../../../expressions/charts/TimeSeriesLabels";
import { shownNumber } from "../../../expressions/templates/shownNumber";
import type { FoldedSeries } from "../series/DataSeries";

const asNumber = (value: unknown) =>
  shownNumber(value).toLocaleString(undefined, { maximumFractionDigits: 2 });

/** What a chart says to those who don't see it: where each line begins and ends. */
export function chartSummary(series: readonly FoldedSeries[], labels: readonly SeriesLabel[]): string {
  return series
    .map(({ title, dataAll }) => {
      const known = labels.filter(({ key }) => dataAll?.values[key] !== undefined);
      const ends = known.length > 1 ? [known[0]!, known.at(-1)!] : known;
      const points = ends.map(({ key, label }) => `${label}: ${asNumber(dataAll?.values[key])}`);
      return [title, ...points].filter(Boolean).join(", ");
    })
    .join("; ");
}
