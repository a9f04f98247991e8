type Row = Record<string, unknown>;

/** The entries of a record as rows that hold their own key. */
export function rowsOf(value: unknown, key: string): Row[] {
  return Object.entries((value ?? {}) as Record<string, Row>).map(([name, row]) => ({ ...row, [key]: name }));
}

/** Rows as a record, by the text that they hold as their key. A second one of the same key overwrites nothing. */
export function recordOf(rows: readonly Row[], key: string): Record<string, Row> {
  const record: Record<string, Row> = {};
  for (const { [key]: given, ...row } of rows) {
    let name = String(given ?? "");
    while (Object.hasOwn(record, name)) name += "_";
    record[name] = row;
  }
  return record;
}
