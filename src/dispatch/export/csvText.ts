import Papa from "papaparse";
import { choiceLabel } from "../../core/support/texts/choiceLabel";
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
  const words = Array.isArray(value) ? value.map(wordOf) : [undefined];
  if (!words.includes(undefined)) return words.join(", ");
  return wordOf(value) ?? JSON.stringify(value, dataOnly);
}

/** A plain value as it is, and a choice by its label. Other data have no word. */
const wordOf = (value: unknown): unknown =>
  typeof value === "object" && value !== null ? choiceLabel(value) : (value ?? "");
