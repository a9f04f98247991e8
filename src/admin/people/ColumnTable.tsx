import type { ReactNode } from "react";
import { FormattedMessage } from "react-intl";
import Empty from "../../ui/loading/Empty";
import "./people.css";

export type Column<Row> = {
  /** Message id and English text of its title. */
  id: string;
  text: string;
  of: (row: Row) => ReactNode;
};

type Props<Row> = {
  rows: readonly Row[];
  columns: readonly Column<Row>[];
  /** Stands in for a table without rows. */
  none?: ReactNode;
};

const nothingYet = <FormattedMessage id="admin.list.empty" defaultMessage="Nothing here yet" />;

/** Rows to read, with a title above each column; in a narrow window, beside each value. */
export default function ColumnTable<Row>({ rows, columns, none = nothingYet }: Props<Row>) {
  if (rows.length === 0) return <Empty title={none} />;
  return (
    <table className="column-table">
      <thead>
        <tr>
          {columns.map(({ id, text }) => (
            <th key={id} scope="col">
              <FormattedMessage id={id} defaultMessage={text} />
            </th>
          ))}
        </tr>
      </thead>
      <tbody>
        {rows.map((row, index) => (
          <tr key={index}>
            {columns.map(({ id, text, of }) => {
              const value = of(row);
              return (
                <td key={id}>
                  {value ? (
                    <>
                      <span className="cell-title">
                        <FormattedMessage id={id} defaultMessage={text} />
                      </span>
                      {/* A telephone number has no letters that tell its direction. */}
                      <bdi>{value}</bdi>
                    </>
                  ) : (
                    value
                  )}
                </td>
              );
            })}
          </tr>
        ))}
      </tbody>
    </table>
  );
}
