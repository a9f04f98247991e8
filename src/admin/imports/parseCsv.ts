import Papa from "papaparse";
import { camelCase } from "../../core/support/texts";

export type CsvLine = {
  /** Where it begins in the file, counted from 1. */
  number: number;
  values: readonly string[];
  fault?: "short" | "long" | "quotes";
};

export type CsvFile = { fields: readonly string[]; lines: readonly CsvLine[] };

const lineBreaks = /\r\n|\r|\n/g;

const lineCount = (values: readonly string[]) =>
  values.reduce((count, value) => count + (value.match(lineBreaks)?.length ?? 0), 1);

/** A table from its text, whatever parts its columns. Its first line names them; empty lines hold nothing. */
export function parseCsv(text: string): CsvFile {
  // Empty lines would count against a delimiter, so it is found without them.
  const { delimiter } = Papa.parse(text, { preview: 1, skipEmptyLines: "greedy" }).meta;
  const { data, errors } = Papa.parse<string[]>(text, { delimiter });
  const quotes = new Set(errors.filter(({ type }) => type === "Quotes").map(({ row }) => row));
  const fields: string[] = [];
  const lines: CsvLine[] = [];
  let number = 1;
  for (const [row, values] of data.entries()) {
    if (values.some((value) => value.trim())) {
      if (fields.length === 0) fields.push(...values.map(camelCase));
      else lines.push({ number, values, fault: quotes.has(row) ? "quotes" : lengthFault(values, fields) });
    }
    number += lineCount(values);
  }
  return { fields, lines };
}

function lengthFault({ length }: readonly string[], fields: readonly string[]): CsvLine["fault"] {
  if (length === fields.length) return undefined;
  return length < fields.length ? "short" : "long";
}
