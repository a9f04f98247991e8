import { useTheme } from "@mui/material";
import { BarChart } from "@mui/x-charts/BarChart";
import { LineChart } from "@mui/x-charts/LineChart";
import { type CSSProperties, useMemo } from "react";
import { FormattedMessage } from "react-intl";
import { themeSlot } from "../../core/server/themeSlot";
import { dayjs } from "../../core/support/dates/dates";
import type { TimeSeriesResult } from "./TimeSeries";
import { totalsOf } from "./totalsOf";

type StreamBarChartProps = {
  data?: TimeSeriesResult;
  title: string;
  type?: "bar" | "area-step";
  style?: CSSProperties;
};

/** How much there was in each period, of all values together. */
export default function StreamBarChart({ data, title, type = "bar", style }: StreamBarChartProps) {
  const { palette } = useTheme();
  const totals = useMemo(() => data && totalsOf(data), [data]);
  if (!data || !totals) return null;
  const dates = data.labels.map(({ iso }) => dayjs(iso).format("DD-MMM"));
  const settings = {
    height: Number(style?.height ?? 100),
    margin: { top: 4, right: 0, bottom: 0, left: 0 },
    hideLegend: true,
    colors: [themeSlot.value.asText(palette.primary.main)],
    yAxis: [{ position: "none" as const, min: 0, max: Math.max(1, ...totals) }],
  };
  const xAxis = {
    data: dates,
    disableTicks: true,
    // As in the heat maps beside it, time runs the way that people read.
    reverse: document.dir === "rtl",
    height: 24,
    // Months of days are read by the week.
    tickInterval: dates.length > 31 ? (_: unknown, index: number) => index % 7 === 0 : ("auto" as const),
  };
  return (
    <div role="img" aria-label={title} className="stream-chart" style={style}>
      {totals.every((total) => total === 0) && (
        <span>
          <FormattedMessage id="heatMap.noData" defaultMessage="No data" />
        </span>
      )}
      {type === "bar" ? (
        <BarChart
          {...settings}
          xAxis={[{ ...xAxis, scaleType: "band", categoryGapRatio: 0.2 }]}
          series={[{ data: totals, label: title }]}
        />
      ) : (
        <LineChart
          {...settings}
          xAxis={[{ ...xAxis, scaleType: "point" }]}
          series={[{ data: totals, label: title, curve: "step", area: true, showMark: false }]}
        />
      )}
    </div>
  );
}
