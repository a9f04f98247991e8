type Row = Record<string, unknown>;

/** The entries of a record as rows that hold their own key. */
export function rowsOf(value: unknown, key: string): Row[] {
  return Object.entries((value ?? {}) as Record<string, Row>).map(([name, row]) => ({ ...row, [key]: name }));
}

/**
 * Rows as a record, by the text that they hold as their key. A second one of the same key overwrites nothing. Each
 * becomes what the template is: a record or a list. One without a key gets its first text as such.
 */
export function recordOf(rows: readonly Row[], key: string, template: object = {}): Record<string, object> {
  const record: Record<string, object> = {};
  for (const { [key]: given, ...row } of rows) {
    let name = String(given || Object.values(row)[0] || "");
    while (Object.hasOwn(record, name)) name += "_";
    record[name] = Array.isArray(template) ? Object.assign([], row) : row;
  }
  return record;
}
