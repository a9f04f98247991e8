import { useTheme } from "@mui/material";
import { LineChart } from "@mui/x-charts/LineChart";
import { useMemo } from "react";
import { themeSlot } from "../../../core/server/themeSlot";
import type { SeriesLabel } from "../../../expressions/charts/TimeSeriesLabels";
import type { FoldedSeries } from "../series/DataSeries";
import { type ChartSettings, chartOptions } from "./chartOptions";
import { chartSummary } from "./chartSummary";

export type TimeSeriesChartProps = {
  series: readonly FoldedSeries[];
  labels: readonly SeriesLabel[];
  settings?: ChartSettings["settings"];
  /** What a bucket without a value shows; a gap when it is null. */
  defaultValue?: number | null;
};

/** For the series after the first two, which have the org's colours. */
const furtherColors = ["#6d597a", "#e0a030", "#4f7cac", "#c8553d", "#758e4f"];

/** A line for each series over time. */
export default function TimeSeriesChart({ series, labels, settings, defaultValue }: TimeSeriesChartProps) {
  const { palette } = useTheme();
  const options = useMemo(
    () => chartOptions(series, labels, settings, defaultValue),
    [series, labels, settings, defaultValue],
  );
  const orgColors = [palette.primary.main, palette.secondary.main].map(themeSlot.value.asText);
  return (
    <div role="img" aria-label={chartSummary(series, labels)}>
      <LineChart disableKeyboardNavigation colors={[...orgColors, ...furtherColors]} {...options} />
    </div>
  );
}
