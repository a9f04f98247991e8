import { getPath, setPath } from "../../core/support/documents/paths";
import type { MarkupCellConfig } from "../../pages/cells/MarkupCellConfig";
import type { LayoutDataSource, LayoutRow, WizardPage } from "../../pages/LayoutDocument";
import DeviceModeSwitcher, { type DeviceMode } from "../../ui/layout/DeviceModeSwitcher";
import { removeEntry } from "../builder/documentChanges";
import { newDataSource } from "../sections/DataSourceForm";

/** Where a cell stands among the rows on the screen. */
export type CellPlace = { row: number; col: number };

/** What is dragged: a new cell of a kind, or one that is moved. */
export type CanvasItem = { component: "widget"; kind: string } | ({ component: "canvas" } & CellPlace);

export function listAt<Entry>(document: object, path: string): readonly Entry[] | undefined {
  const list = getPath(document, path);
  return Array.isArray(list) ? list : undefined;
}

const append = (document: object, path: string, entry: object): object =>
  setPath(document, path, [...(listAt(document, path) ?? []), entry]);

export const pagesOf = (document: object) => listAt<WizardPage>(document, "pages");
export const dataSourcesOf = (document: object) => listAt<LayoutDataSource>(document, "dataSources") ?? [];
export const rowsAt = (document: object, rows: string) => listAt<LayoutRow>(document, rows) ?? [];

/** The path of the rows that members see: those of a page where there are pages. */
export const rowsPath = (document: object, page: number): string =>
  pagesOf(document) ? `pages[${page}].rows` : "rows";

export const cellPath = (rows: string, { row, col }: CellPlace): string => `${rows}[${row}].cols[${col}]`;

/** The rows that members saw so far become those of the first page. */
export function addPage(document: object): object {
  const rows = rowsAt(document, "rows");
  const paged =
    pagesOf(document) || rows.length === 0
      ? document
      : { ...removeEntry(document, "rows"), pages: [{ rows }] };
  return append(paged, "pages", { rows: [] });
}

export const addRow = (document: object, rows: string): object => append(document, rows, { cols: [] });

export const removeRow = (document: object, rows: string, row: number): object =>
  removeEntry(document, `${rows}[${row}]`);

/** Rows that became those of the first page are the document's own again once no other page is left. */
export function removePage(document: object, page: number): object {
  const others = (pagesOf(document) ?? []).toSpliced(page, 1);
  const [{ rows, ...settings } = {}] = others;
  const isAlone = others.length < 2 && Object.keys(settings).length === 0;
  if (!isAlone || (rows && rowsAt(document, "rows").length > 0)) return { ...document, pages: others };
  const unpaged = removeEntry(document, "pages");
  return rows ? { ...unpaged, rows } : unpaged;
}

export const addDataSource = (document: object): object =>
  append(document, "dataSources", newDataSource(dataSourcesOf(document)));

/** Whatever is dropped on a row comes last in it. */
export function dropOnRow(document: object, rows: string, row: number, item: CanvasItem): object {
  const target = `${rows}[${row}].cols`;
  if (item.component === "widget") return append(document, target, { tile: item.kind });
  const source = `${rows}[${item.row}].cols`;
  const cell = listAt<MarkupCellConfig>(document, source)?.[item.col];
  return cell ? append(removeEntry(document, cellPath(rows, item)), target, cell) : document;
}

/** Sets how many of twelve columns a cell takes on one kind of device. */
export const setSpan = (document: object, cell: string, mode: DeviceMode, span: number): object =>
  setPath(document, `${cell}.display.${DeviceModeSwitcher.getPath(mode)}`, span);
