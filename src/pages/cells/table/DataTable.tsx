import { IconButton } from "@mui/material";
import { useMemo, useState } from "react";
import { useIntl } from "react-intl";
import type { Dispatch } from "../../../dispatch/record/Dispatch";
import UserNameText from "../../../people/users/UserNameText";
import type { UserRecord } from "../../../people/users/UserRecord";
import UserSearchLoader from "../../../people/users/UserSearchLoader";
import FaIcon from "../../../ui/components/FaIcon";
import type { SeriesFold } from "../series/DataSeries";
import type { TableConnection, TableSettings } from "./TableSettings";
import { type TableCell, type TableRow, tableRows } from "./tableRows";
import "./table.css";

export type DataTableProps = {
  fold: SeriesFold<TableConnection>;
  settings: TableSettings;
  /** Makes the numbers buttons that hand over what they were made from. */
  onOpen?: (dispatches: Dispatch[]) => void;
};

const exportLimit = 1000;

/** Figures in rows and columns. */
export default function DataTable({ fold, settings, onOpen }: DataTableProps) {
  const [users, setUsers] = useState<UserRecord[]>();
  const rows = useMemo(() => tableRows(fold, settings, users), [fold, settings, users]);
  const { labels = [], series } = fold;
  const rowTotal = series[0]?.hTotal;
  const widest = rows.reduce((columns, { cells }) => Math.max(columns, cells.length + 1), labels.length + 1);
  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: the keyboard scrolls only what has the focus
    <div className="data-table-frame" tabIndex={0}>
      <UserSearchLoader query={settings.users} result={setUsers} />
      <table className="data-table">
        <thead>
          <tr>
            <td style={{ minWidth: settings.width || 200 }}>
              {settings.export && <ExportButton query={settings.export} />}
            </td>
            {labels.map(({ key, label }) => (
              <th key={key} scope="col">
                {label}
              </th>
            ))}
            {rowTotal ? <th scope="col">{rowTotal[1]}</th> : widest > labels.length + 1 && <td />}
          </tr>
        </thead>
        <tbody>
          {rows.map((row, index) => (
            <Row key={index} row={row} columns={widest} onOpen={onOpen} />
          ))}
        </tbody>
      </table>
    </div>
  );
}

function Row({ row, columns, onOpen }: { row: TableRow; columns: number } & Pick<DataTableProps, "onOpen">) {
  const { kind, title, userId, cells } = row;
  return (
    <tr className={`data-table-${kind}`}>
      <th scope="row" colSpan={kind === "heading" ? columns : undefined}>
        {title ? <bdi>{title}</bdi> : <UserNameText id={userId} />}
      </th>
      {cells.map((cell, index) => (
        <td key={index} style={cell.colors}>
          <Figure cell={cell} onOpen={onOpen} />
        </td>
      ))}
    </tr>
  );
}

function Figure({
  cell: { text, dispatches },
  onOpen,
}: { cell: TableCell } & Pick<DataTableProps, "onOpen">) {
  if (!dispatches || !onOpen) return text;
  return (
    <button type="button" onClick={() => onOpen(dispatches)}>
      {text}
    </button>
  );
}

function ExportButton({ query }: { query: string }) {
  const { formatMessage } = useIntl();
  const save = async () => {
    const { DataExporter } = await import("../../../dispatch/export/DataExporter");
    await DataExporter.dispatchExport(query, "csv", exportLimit);
  };
  return (
    <IconButton aria-label={formatMessage({ id: "button.save", defaultMessage: "Save" })} onClick={save}>
      <FaIcon icon="far fa-save" />
    </IconButton>
  );
}
