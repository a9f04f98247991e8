import { Skeleton } from "@mui/material";
import { Suspense } from "react";
import { lazyPart } from "../../../ui/kinds/lazyPart";
import CellCard from "../CellCard";
import type { CellProps } from "../CellProps";
import type { DataConnection } from "../series/DataSeries";
import { useDataSeries } from "../series/useDataSeries";
import WhenAnswered from "../series/WhenAnswered";
import type { ChartSettings } from "./chartOptions";
import "./charts.css";

const TimeSeriesChart = lazyPart(() => import("./TimeSeriesChart"));

export type ChartCellSettings = {
  connect?: DataConnection[];
  chart?: ChartSettings;
  table?: { title?: string };
};

type Props = Pick<CellProps<ChartCellSettings>, "cell"> & {
  fold?: ChartSettings;
  defaultValue: number | null;
};

/** The page's dispatches as lines over time. The chart kit loads after the rest of the page. */
export default function ChartCell({ cell, fold, defaultValue }: Props) {
  const { connect, title, table } = cell;
  const figures = useDataSeries(connect, fold);
  if (!connect || !fold) return null;
  return (
    <CellCard cell={{ ...cell, title: title ?? table?.title }}>
      <WhenAnswered connect={connect}>
        <Suspense fallback={<Skeleton variant="rounded" height={240} className="late" />}>
          {figures?.labels && (
            <TimeSeriesChart
              {...figures}
              labels={figures.labels}
              settings={fold.settings}
              defaultValue={defaultValue}
            />
          )}
        </Suspense>
      </WhenAnswered>
    </CellCard>
  );
}
