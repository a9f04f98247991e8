import { useTheme } from "@mui/material";
import { LineChart } from "@mui/x-charts/LineChart";
import { useMemo } from "react";
import { themeSlot } from "../../../core/server/themeSlot";
import type { Dispatch } from "../../../dispatch/record/Dispatch";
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
  /** Gets what stands behind the point of time that somebody chose. */
  onOpen?: (dispatches: Dispatch[]) => void;
};

/** For the series after the first two, which have the org's colours. */
const furtherColors = ["#6d597a", "#e0a030", "#4f7cac", "#c8553d", "#758e4f"];

/** A line for each series over time. */
export default function TimeSeriesChart(props: TimeSeriesChartProps) {
  const { series, labels, settings, defaultValue, onOpen } = props;
  const { palette } = useTheme();
  const options = useMemo(
    () => chartOptions(series, labels, settings, defaultValue),
    [series, labels, settings, defaultValue],
  );
  const orgColors = [palette.primary.main, palette.secondary.main].map(themeSlot.value.asText);
  const open = (index = -1) => {
    const key = labels[index]?.key ?? "";
    const dispatches = series.flatMap(({ dataAll }) => dataAll?.dispatches[key] ?? []);
    if (dispatches.length > 0) onOpen?.([...new Set(dispatches)]);
  };
  return (
    <div role="img" aria-label={chartSummary(series, labels)}>
      <LineChart
        disableKeyboardNavigation
        colors={[...orgColors, ...furtherColors]}
        {...options}
        onAxisClick={onOpen && ((_event, point) => open(point?.dataIndex))}
      />
    </div>
  );
}
