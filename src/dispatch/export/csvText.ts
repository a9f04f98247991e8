import Papa from "papaparse";
import { choiceLabel } from "../../core/support/texts/choiceLabel";
import { dataOnly, typeMark } from "./dataOnly";

/**
 * Members' texts must not run as formulas in the admin's spreadsheet, not even where it splits a text into more cells.
 * Signed numbers and phone numbers are none.
 */
const formula = /((?:^|[;\t\r\n])[ "]*)([=@]|[+-](?![\d ().,/-]*(?:$|[;\t\r\n"])))/g;

/** One line a row. The columns are those of the first row, followed by any that later rows add. */
export function csvText(rows: readonly object[]): string {
  const columns = [...new Set(rows.flatMap(Object.keys))].filter((column) => column !== typeMark);
  const cells = rows.map((row) =>
    columns.map((column) => cellText((row as Record<string, unknown>)[column])),
  );
  const data = [columns, ...cells].map((line) => line.map(withoutFormula));
  return Papa.unparse(data, { quotes: (value) => typeof value === "string" && value !== "" });
}

const withoutFormula = (value: unknown) =>
  typeof value === "string" ? value.replace(formula, "$1'$2") : value;

function cellText(value: unknown): unknown {
  const words = Array.isArray(value) ? value.map(wordOf) : [undefined];
  if (!words.includes(undefined)) return words.join(", ");
  return wordOf(value) ?? JSON.stringify(value, dataOnly);
}

/** A plain value as it is, and a choice by its label. Other data have no word. */
const wordOf = (value: unknown): unknown =>
  typeof value === "object" && value !== null ? choiceLabel(value) : (value ?? "");
