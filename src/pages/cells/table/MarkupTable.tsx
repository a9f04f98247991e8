/*
 * Folds the dispatches of the cell's connections by its table settings and shows the result in a
 * card. The table appears only once the fold has labels. Figures can be opened only where the page
 * gives a callback, which then gets the dispatches behind the number.
 */
import CellCard from "../CellCard";
import { type CellProps, LayoutCallbackName } from "../CellProps";
import { useDataSeries } from "../series/useDataSeries";
import WhenAnswered from "../series/WhenAnswered";
import DataTable from "./DataTable";
import type { TableConnection, TableSettings } from "./TableSettings";

/** The page's dispatches as a table of numbers. */
export default function MarkupTable({
  cell,
  callback,
}: CellProps<{ connect?: TableConnection[]; table?: TableSettings }>) {
  const { connect, table } = cell;
  const fold = useDataSeries(connect, table);
  return (
    <CellCard cell={{ ...cell, title: cell.title ?? table?.title }}>
      {connect && table && (
        <WhenAnswered connect={connect}>
          {fold?.labels && (
            <DataTable
              fold={fold}
              settings={table}
              onOpen={callback && ((dispatches) => callback(LayoutCallbackName.Table, dispatches))}
            />
          )}
        </WhenAnswered>
      )}
    </CellCard>
  );
}
