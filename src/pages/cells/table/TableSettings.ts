import type { ChartFold, DataConnection } from "../series/DataSeries";

/** An expression over `ls`, the numbers of a row or column; its title; the pattern of its result. */
export type TableTotal = [expression: string, title?: string, format?: string];

export type TableConnection = DataConnection & {
  /** "check" or a number pattern, for main rows and for those below them. */
  format?: string;
  groupedFormat?: string;
  /** Stands where there is no value. */
  empty?: string;
  hTotal?: TableTotal;
  vTotal?: TableTotal;
};

export type TableSettings = ChartFold & {
  title?: string;
  /** "system:countryIso" shows country codes as names. */
  groupByTransform?: string;
  /** Expressions over `n` by the colours that they give: "green" or "green, white". */
  conditionalBackground?: Record<string, string>;
  /** Of the first column, in px. */
  width?: number;
  /** A user query. Its people are the rows, with or without entries. */
  users?: string;
  /** A dispatch query. The table offers its answer as a file. */
  export?: string;
};
