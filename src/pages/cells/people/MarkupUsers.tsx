import UserSearch from "../../../people/search/UserSearch";
import CellCard from "../CellCard";
import type { CellProps } from "../CellProps";

/** A search for people. */
export default function MarkupUsers({ cell }: CellProps) {
  return (
    <CellCard cell={cell}>
      <UserSearch variant="profile" />
    </CellCard>
  );
}
