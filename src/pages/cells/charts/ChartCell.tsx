/*
 * Folds the cell's connections into series and draws them as lines within a card. `WhenAnswered`
 * covers the wait for the data and `Suspense` the wait for the chart kit, both with the same
 * placeholder. What is opened in the chart goes to the screen as `Table`, if there is a callback.
 */
import { Skeleton } from "@mui/material";
import { Suspense } from "react";
import { FormattedMessage } from "react-intl";
import { lazyPart } from "../../../ui/kinds/lazyPart";
import Empty from "../../../ui/loading/Empty";
import CellCard from "../CellCard";
import { type CellProps, LayoutCallbackName } from "../CellProps";
import type { DataConnection, FoldedSeries, SeriesFold } from "../series/DataSeries";
import { useDataSeries } from "../series/useDataSeries";
import WhenAnswered from "../series/WhenAnswered";
import type { ChartSettings } from "./chartOptions";
import type { TimeSeriesChartProps } from "./TimeSeriesChart";
import "./charts.css";

const TimeSeriesChart = lazyPart(() => import("./TimeSeriesChart"));
// The page asks for its data meanwhile.
void TimeSeriesChart.fetch?.();

/** As high as the chart: what is below it doesn't move when that comes. */
const room = <Skeleton variant="rounded" height={240} className="late" />;

/**
 * `table.title` names the card where the cell has no title.
 */
export type ChartCellSettings = {
  connect?: DataConnection[];
  chart?: ChartSettings;
  table?: { title?: string };
};

type Props = Pick<CellProps<ChartCellSettings>, "cell" | "callback"> & {
  fold?: ChartSettings;
  defaultValue: number | null;
};

/** The page's dispatches as lines over time. */
export default function ChartCell({ cell, callback, fold, defaultValue }: Props) {
  const { connect, title, table } = cell;
  // Hooks have to run in the same order on every drawing, so this stands before the early return
  // and is called even without `connect` or `fold`.
  const figures = useDataSeries(connect, fold);
  if (!connect || !fold) return null;
  // With `groupBy` each connection splits into its groups: "Water" with the groups a and b gives
  // the lines "Water: a" and "Water: b", or a group's name from `names` where there is one. A
  // connection without grouped data then gives no line.
  return (
    <CellCard cell={{ ...cell, title: title ?? table?.title }}>
      <WhenAnswered connect={connect} skeleton={room}>
        {figures && (
          <Lines
            labels={figures.labels}
            series={fold.groupBy ? figures.series.flatMap(groupsOf) : figures.series}
            settings={fold.settings}
            defaultValue={defaultValue}
            onOpen={callback && ((dispatches) => callback(LayoutCallbackName.Table, dispatches))}
          />
        )}
      </WhenAnswered>
    </CellCard>
  );
}

/** A line for each group. */
const groupsOf = (connection: FoldedSeries): FoldedSeries[] =>
  Object.entries(connection.dataGrouped ?? {}).map(([group, dataAll]) => ({
    ...connection,
    title: [connection.title, connection.names?.[group] || group].filter(Boolean).join(": "),
    dataAll,
  }));

/**
 * Takes `labels` as the fold has them, which can be missing; the chart itself gets them only after
 * the check below.
 */
type LinesProps = Omit<TimeSeriesChartProps, "labels"> & Pick<SeriesFold, "labels">;

/** The chart kit loads after the rest of the page. */
function Lines({ labels, ...props }: LinesProps) {
  if (!labels) return null;
  // One series with an entry is enough for the chart, and the others are drawn along with it.
  if (!props.series.some(hasEntries)) {
    return (
      <Empty
        icon="far fa-chart-line"
        title={<FormattedMessage id="chart.empty" defaultMessage="No entries in this time yet." />}
      />
    );
  }
  return (
    <Suspense fallback={room}>
      <TimeSeriesChart labels={labels} {...props} />
    </Suspense>
  );
}

/**
 * Looks into the lists, since a key alone is no entry: { a: [] } counts as empty, { a: [], b: [x]
 * } doesn't.
 */
const hasEntries = ({ dataAll }: SeriesFold["series"][number]) =>
  Object.values(dataAll?.dispatches ?? {}).some((dispatches) => dispatches.length > 0);
