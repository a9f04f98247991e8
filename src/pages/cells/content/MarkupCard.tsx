import type { CellProps } from "../CellProps";
import CellTitle from "../CellTitle";

/** Heads the cells below it. */
export default function MarkupCard({ cell }: CellProps) {
  return <CellTitle cell={cell} />;
}
