import type { CellProps } from "../CellProps";
import ChartCell, { type ChartCellSettings } from "./ChartCell";

const noFold = {};

/** A time without entries is a gap: who didn't weigh themselves doesn't weigh nothing. */
export default function MarkupChartSparse({ cell, callback }: CellProps<ChartCellSettings>) {
  return <ChartCell cell={cell} callback={callback} fold={cell.chart ?? noFold} defaultValue={null} />;
}
