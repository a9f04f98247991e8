import type { CellProps } from "../CellProps";
import ChartCell, { type ChartCellSettings } from "./ChartCell";

/** A time without entries counts as 0. */
export default function MarkupChart({ cell }: CellProps<ChartCellSettings>) {
  return <ChartCell cell={cell} fold={cell.chart} defaultValue={0} />;
}
