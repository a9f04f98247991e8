/*
 * Draws folded series as a table. The fold, the settings and the people found by the user query
 * decide the rows, which `LongTable` shows. The number of columns is worked out once and shared by
 * the hidden row of widest texts and the headings that span the table, so they stay in line. A
 * row's cells are made when they are read, so code here should avoid reading those of all rows. A
 * click on a figure hands its dispatches to `onOpen`.
 */
import { IconButton } from "@mui/material";
import { useContext, useMemo } from "react";
import { useIntl } from "react-intl";
import { AppContext } from "../../../core/server/AppContext";
import type { Dispatch } from "../../../dispatch/record/Dispatch";
import { DispatchService } from "../../../dispatch/service/DispatchService";
import UserNameText from "../../../people/users/UserNameText";
import { usePeople } from "../../../people/users/usePeople";
import FaIcon from "../../../ui/icons/FaIcon";
import { showNewest } from "../../../ui/lists/showNewest";
import IncompleteNote from "../../../ui/loading/IncompleteNote";
import { CellFrame } from "../CellFrame";
import LongTable from "../LongTable";
import type { SeriesFold } from "../series/DataSeries";
import type { TableConnection, TableSettings } from "./TableSettings";
import { type TableCell, type TableRow, tableRows } from "./tableRows";
import "./table.css";

type DataTableProps = {
  fold: SeriesFold<TableConnection>;
  settings: TableSettings;
  /** Makes the numbers buttons that hand over what they were made from. */
  onOpen?: (dispatches: Dispatch[]) => void;
};

/** Figures in rows and columns. */
export default function DataTable({ fold, settings, onOpen }: DataTableProps) {
  const people = usePeople({ query: settings.users ?? "" });
  const { data: users } = people;
  // The rows hold the cells they have already made, so a new array means making them again.
  const rows = useMemo(() => tableRows(fold, settings, users), [fold, settings, users]);
  const { labels = [], series } = fold;
  // The head has room for one title above the row totals, and the first series gives it.
  const rowTotal = series[0]?.hTotal;
  const isGrouped = Boolean(settings.groupBy || users);
  // A `vTotal` row ends in the sum of its columns, so it needs the extra column even where no
  // series has an `hTotal`. Such rows exist only in grouped tables.
  const hasTotals = series.some(({ hTotal, vTotal }) => hTotal || (isGrouped && vTotal));
  // One for the row titles, one a label, and perhaps one for totals: 7 days with totals make 9.
  const columns = labels.length + (hasTotals ? 2 : 1);
  return (
    <>
      {people.error !== undefined && <IncompleteNote {...people} />}
      <LongTable
        className="data-table"
        rows={rows}
        frame={showNewest}
        rowClass={({ kind }) => `data-table-${kind}`}
        head={
          <>
            <tr>
              <td style={{ minWidth: settings.width || 200 }}>
                {settings.export && <ExportButton query={settings.export} />}
              </td>
              {labels.map(({ key, label }) => (
                <th key={key} scope="col">
                  {label}
                </th>
              ))}
              {rowTotal ? <th scope="col">{rowTotal[1]}</th> : hasTotals && <td />}
            </tr>
            <WidestTexts rows={rows} columns={columns} />
          </>
        }
        cells={(row) => <RowCells row={row} columns={columns} onOpen={onOpen} />}
      />
    </>
  );
}

const sampled = 100;

/** Keeps the columns from changing their widths with the rows in sight. */
function WidestTexts({ rows, columns }: { rows: readonly TableRow[]; columns: number }) {
  // Reads the cells of at most 101 rows, since reading makes them.
  const texts = useMemo(() => {
    // The totals, which are the largest numbers, come last.
    const sample = [...rows.slice(0, sampled), ...rows.slice(-1)];
    // Headings have no cells and some rows have no total, so a missing cell counts as an empty
    // text.
    const numbers = Array.from({ length: columns - 1 }, (_, column) =>
      longest(sample.map(({ cells }) => cells[column]?.text ?? "")),
    );
    // Titles are plain strings, so all rows can be looked through. A heading spans the columns and
    // must not widen the first.
    const titles = rows.map(({ kind, title }) => (kind === "heading" ? "" : title));
    return [longest(titles), ...numbers];
  }, [rows, columns]);
  return (
    <tr aria-hidden className="data-table-widths">
      {texts.map((text, column) => (
        <td key={column}>{text}</td>
      ))}
    </tr>
  );
}

/**
 * Goes by the length of the string, not by its drawn width. The first of equally long texts wins.
 */
const longest = (texts: readonly string[]) =>
  texts.reduce((widest, text) => (text.length > widest.length ? text : widest), "");

type RowCellsProps = { row: TableRow; columns: number } & Pick<DataTableProps, "onOpen">;

function RowCells({ row: { kind, title, userId, cells }, columns, onOpen }: RowCellsProps) {
  return (
    <>
      <th scope="row" colSpan={kind === "heading" ? columns : undefined}>
        {title ? <bdi>{title}</bdi> : <UserNameText id={userId} />}
      </th>
      {cells.map((cell, index) => (
        <td key={index} style={cell.colors}>
          <Figure cell={cell} onOpen={onOpen} />
        </td>
      ))}
    </>
  );
}

function Figure({
  cell: { text, dispatches },
  onOpen,
}: { cell: TableCell } & Pick<DataTableProps, "onOpen">) {
  // An empty list of dispatches still makes a button; totals, which have no list, stay plain text.
  if (!dispatches || !onOpen) return text;
  return (
    <button type="button" onClick={() => onOpen(dispatches)}>
      {text}
    </button>
  );
}

function ExportButton({ query }: { query: string }) {
  const { formatMessage } = useIntl();
  const { context } = useContext(CellFrame);
  const save = async () => {
    // The exporter is loaded at the click, not with the table.
    const { DataExporter } = await import("../../../dispatch/export/DataExporter");
    await DataExporter.dispatchExport(
      DispatchService.remapQuery(query, { $context: context ?? AppContext.userId }),
      "csv",
    );
  };
  return (
    <IconButton aria-label={formatMessage({ id: "button.save", defaultMessage: "Save" })} onClick={save}>
      <FaIcon icon="far fa-save" />
    </IconButton>
  );
}
