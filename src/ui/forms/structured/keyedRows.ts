type Row = Record<string, unknown>;

/** The entries of a record as rows that hold their own key. */
export function rowsOf(value: unknown, key: string): Row[] {
  return Object.entries((value ?? {}) as Record<string, Row>).map(([name, row]) => ({ ...row, [key]: name }));
}

type Keying = {
  key: string;
  /** The key of a row that was given none. */
  nameOf: (row: Row) => string;
  /** Each entry becomes what it is: a record or a list. */
  template: object;
};

/** Rows as a record, by the text that they hold as their key. A second one of the same key overwrites nothing. */
export function recordOf(rows: readonly Row[], { key, nameOf, template }: Keying): Record<string, object> {
  const record: Record<string, object> = {};
  for (const { [key]: given, ...row } of rows) {
    let name = String(given || nameOf(row));
    while (Object.hasOwn(record, name)) name += "_";
    record[name] = Array.isArray(template) ? Object.assign([], row) : row;
  }
  return record;
}
