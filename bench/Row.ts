/** A measurement, beside what it should reach. */
export type Row = { what: string; value: string; reach: string };
