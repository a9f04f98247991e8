import Papa from "papaparse";
import { dataOnly, typeMark } from "./dataOnly";

/** Members' texts must not run as formulas in the admin's spreadsheet; signed numbers and phone numbers are none. */
const formula = /^(?:[=@\t\r]|[+-](?![\d\s().,/-]*$))/;

/** One line a row. The columns are those of the first row, followed by any that later rows add. */
export function csvText(rows: readonly object[]): string {
  const columns = [...new Set(rows.flatMap(Object.keys))].filter((column) => column !== typeMark);
  const cells = rows.map((row) =>
    columns.map((column) => cellText((row as Record<string, unknown>)[column])),
  );
  return Papa.unparse({ fields: columns, data: cells }, { escapeFormulae: formula });
}

function cellText(value: unknown): unknown {
  if (typeof value !== "object" || value === null) return value;
  // What was chosen from a list is stored with the words that stand there.
  const { label } = value as { label?: unknown };
  return typeof label === "string" ? label : JSON.stringify(value, dataOnly);
}
