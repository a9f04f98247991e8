import Papa from "papaparse";
import { camelCase } from "../../core/support/texts/texts";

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

/** Commas also stand within texts, so they come last. */
const delimiters = ["\t", ";", "|", ","];
const sampled = 50;

/** What cuts most lines into as many parts as the first one. */
function delimiterOf(text: string): string | undefined {
  const fitting = delimiters.map((delimiter) => {
    const { data } = Papa.parse<string[]>(text, { delimiter, preview: sampled, skipEmptyLines: "greedy" });
    const count = data[0]?.length ?? 0;
    return count > 1 ? data.filter(({ length }) => length === count).length : 0;
  });
  return delimiters[fitting.indexOf(Math.max(...fitting))];
}

/** A table from its text, whatever parts its columns. Its first line names them; empty lines hold nothing. */
export function parseCsv(file: string): CsvFile {
  // Excel can be told the delimiter by a line of its own.
  const [told = "", named] = /^"?sep=(.)"?(?:\r\n|\r|\n)/i.exec(file) ?? [];
  const text = file.slice(told.length);
  const { data, errors } = Papa.parse<string[]>(text, { delimiter: named ?? delimiterOf(text) });
  const quotes = new Set(errors.filter(({ type }) => type === "Quotes").map(({ row }) => row));
  const fields: string[] = [];
  const lines: CsvLine[] = [];
  let number = told ? 2 : 1;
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
