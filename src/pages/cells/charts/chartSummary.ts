import type { SeriesLabel } from "../../../expressions/charts/TimeSeriesLabels";
import { shownNumber } from "../../../expressions/templates/shownNumber";
import type { FoldedSeries } from "../series/DataSeries";

const asNumber = (value: unknown) =>
  shownNumber(value).toLocaleString(undefined, { maximumFractionDigits: 2 });

/** As many points as somebody listens to: two lines with the days of a month. */
const mostTold = 62;

/** What a chart says to those who don't see it: all of its points, or where each line begins and ends. */
export function chartSummary(series: readonly FoldedSeries[], labels: readonly SeriesLabel[]): string {
  const lines = series.map(({ title, dataAll }) => ({
    title,
    values: dataAll?.values,
    known: labels.filter(({ key }) => dataAll?.values[key] !== undefined),
  }));
  const isLong = lines.flatMap(({ known }) => known).length > mostTold;
  return lines
    .map(({ title, values, known }) => {
      const told = isLong && known.length > 1 ? [known[0]!, known.at(-1)!] : known;
      const points = told.map(({ key, label }) => `${label}: ${asNumber(values?.[key])}`);
      return [title, ...points].filter(Boolean).join(", ");
    })
    .join("; ");
}
