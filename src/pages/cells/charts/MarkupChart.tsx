import type { CellProps } from "../CellProps";
import ChartCell, { type ChartCellSettings } from "./ChartCell";

/** A time without entries counts as 0. */
export default function MarkupChart({ cell, callback }: CellProps<ChartCellSettings>) {
  return <ChartCell cell={cell} callback={callback} fold={cell.chart} defaultValue={0} />;
}
