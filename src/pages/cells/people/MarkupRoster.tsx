import RosterList, { type NamedQuery } from "../../../people/roster/RosterList";
import CellCard from "../CellCard";
import type { CellProps } from "../CellProps";

const standardHeight = 400;

/** People to look through. */
export default function MarkupRoster({
  cell,
}: CellProps<{ query?: string | NamedQuery[]; display?: { height?: number } }>) {
  const { query, display } = cell;
  if (!query) return null;
  return (
    <CellCard cell={cell}>
      <RosterList query={query} height={display?.height ?? standardHeight} />
    </CellCard>
  );
}
