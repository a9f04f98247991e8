import type { ReactNode, RefCallback } from "react";
import { type TableComponents, TableVirtuoso, type TableVirtuosoProps } from "react-virtuoso";
import { scrolledByKeys } from "../../ui/keyboard/scrolledByKeys";
import "./longTable.css";

/** A table with more rows draws only those in sight. */
const mostDrawn = 100;

type RowLook<Row> = {
  /** Of the table itself. */
  className: string;
  rowClass?: (row: Row) => string;
};

type LongTableProps<Row> = RowLook<Row> & {
  rows: readonly Row[];
  head: ReactNode;
  cells: (row: Row) => ReactNode;
  /** Gets the box that scrolls. */
  frame?: RefCallback<HTMLElement>;
};

/** A table that scrolls below its head. */
export default function LongTable<Row>({ rows, head, cells, frame, ...look }: LongTableProps<Row>) {
  if (rows.length > mostDrawn) {
    return (
      <TableVirtuoso
        className="table-frame table-frame-long"
        {...scrolledByKeys}
        style={{ height: "70vh" }}
        data={rows}
        context={look}
        components={parts as TableComponents<Row, RowLook<Row>>}
        increaseViewportBy={400}
        scrollerRef={frame as TableVirtuosoProps<Row, unknown>["scrollerRef"]}
        fixedHeaderContent={() => head}
        itemContent={(_, row) => cells(row)}
      />
    );
  }
  return (
    <div className="table-frame" {...scrolledByKeys} ref={frame}>
      <table className={look.className}>
        <thead>{head}</thead>
        <tbody>
          {rows.map((row, index) => (
            <tr key={index} className={look.rowClass?.(row)}>
              {cells(row)}
            </tr>
          ))}
        </tbody>
      </table>
    </div>
  );
}

// Made once: new component types would mount the table afresh on every drawing.
const parts: TableComponents<unknown, RowLook<unknown>> = {
  Table: ({ context, ...props }) => <table {...props} className={context.className} />,
  TableRow: ({ context, item, ...props }) => <tr {...props} className={context.rowClass?.(item)} />,
};
