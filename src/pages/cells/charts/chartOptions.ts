import type { LineChartProps } from "@mui/x-charts/LineChart";
import { isMissing } from "../../../core/support/documents/isMissing";
import { isRecord } from "../../../core/support/documents/isRecord";
import { writePath } from "../../../core/support/documents/paths";
import { withMarks } from "../../../core/support/numbers/numbers";
import type { SeriesLabel } from "../../../expressions/charts/TimeSeriesLabels";
import { shownNumber } from "../../../expressions/templates/shownNumber";
import type { ChartFold, FoldedSeries } from "../series/DataSeries";

export type ChartSettings = ChartFold & {
  /** Settings of the chart kit by their paths, as "yAxis[0].min" or "series[1].color". */
  settings?: Record<string, unknown>;
};

/** The settings of a line chart: how it looks by itself, what the org wants otherwise, then the data. */
export function chartOptions(
  series: readonly FoldedSeries[],
  labels: readonly SeriesLabel[],
  settings: ChartSettings["settings"] = {},
  defaultValue: number | null = 0,
): LineChartProps {
  const lines = series.flatMap((connection, index) =>
    connection.dataAll ? [{ id: `d${index}`, connection, values: connection.dataAll.values }] : [],
  );
  // Dots with gaps between them are joined, and what was measured is compared with itself, not with nothing.
  const isSparse = defaultValue === null;
  /** Time runs as its readers read. */
  const isFromRight = document.dir === "rtl";
  const names = new Map(labels.map(({ key, label }) => [key, label]));
  const options = {
    height: 240,
    // Half of the first date stands beside the chart, however short the numbers there are.
    margin: { top: 12, bottom: 0, ...(isFromRight ? { left: 28, right: 16 } : { left: 16, right: 28 }) },
    grid: { horizontal: true },
    hideLegend: lines.length < 2,
    xAxis: [
      {
        scaleType: "point",
        disableLine: true,
        disableTicks: true,
        height: 28,
        // The kit lets reversed dates overlap by this gap.
        ...(isFromRight && { reverse: true, tickLabelMinGap: -4 }),
      },
    ],
    yAxis: [
      {
        position: isFromRight ? "right" : "left",
        disableLine: true,
        disableTicks: true,
        tickNumber: 4,
        ...(isSparse &&
          rangeOf(lines.flatMap(({ values }) => labels.map(({ key }) => numberOf(values[key]))))),
      },
    ],
    series: lines.map(() => ({
      curve: "monotoneX",
      area: lines.length === 1 && !isSparse,
      showMark: labels.length <= 14 || isSparse,
      connectNulls: isSparse,
    })),
  } as unknown as LineChartProps & { xAxis: object[] };
  for (const [path, value] of Object.entries(settings))
    if (isSafe(path, value)) writePath(options, path, value);

  Object.assign(options.xAxis[0]!, {
    data: labels.map(({ key }) => key),
    valueFormatter: (key: string) => names.get(key) ?? key,
  });
  // The kit writes numbers in English: "1,200" is little more than 1 in Germany.
  const valueFormatter = (value: number, { defaultTickLabel = String(value) }) => withMarks(defaultTickLabel);
  for (const axis of [options.yAxis].flat().filter(isRecord))
    Object.assign(axis, { width: "auto", ...axis, valueFormatter });
  lines.forEach(({ id, connection, values }, index) => {
    const data = labels.map(({ key }) => numberOf(values[key]) ?? defaultValue);
    Object.assign(options.series[index]!, { id, label: connection.title ?? "", data });
  });
  return options;
}

/** "at(ls, -1)" is the last thing that somebody entered, as the text that is stored. */
function numberOf(value: unknown): number | undefined {
  const number = isMissing(value) ? Number.NaN : shownNumber(value);
  return Number.isNaN(number) ? undefined : number;
}

const edge = 0.1;

/** The kit takes gaps for 0. */
function rangeOf(values: readonly (number | undefined)[]): { min: number; max: number } | undefined {
  const numbers = values.filter((value) => value !== undefined);
  if (numbers.length === 0) return undefined;
  const [lowest, highest] = [Math.min(...numbers), Math.max(...numbers)];
  const room = edge * (highest - lowest || Math.abs(highest) || 1);
  return { min: lowest - room, max: highest + room };
}

/** The kit hands the properties of its parts on to the page's elements, and those can run what a document says. */
function isSafe(path: string, value: unknown): boolean {
  return typeof value !== "object" && !/slot|dangerously/i.test(path);
}
