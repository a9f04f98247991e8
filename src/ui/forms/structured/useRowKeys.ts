import { useRef } from "react";
import { findKeys, keepKeys, rowKey } from "../../../core/saving/entryKeys";

export type RowKey = string | number;

/** A key for each row of a list. Rows hold what is being typed, so they have to move with their entry. */
export function useRowKeys(rows: readonly unknown[]): RowKey[] {
  const held = useRef(rows);
  if (held.current !== rows) {
    // A row that was changed here stands where it stood.
    if (held.current.length === rows.length) keepKeys(held.current, rows);
    else findKeys(held.current, rows);
    held.current = rows;
  }
  return rows.map(rowKey);
}
