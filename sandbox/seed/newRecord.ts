/*
 * Builds records whose id comes from scope and handle, with one fixed time unless the fields give
 * another.
 */
import { idOf } from "../ids";
import type { RecordKind } from "../recordKinds";
import type { OrgRecord } from "../records";

export const seedTime = "2024-01-15T09:00:00.000Z";

export function daysAgo(days: number): string {
  // Counts steps of 24 hours back from this moment, not calendar days.
  return new Date(Date.now() - days * 86_400_000).toISOString();
}

export type Add = (kind: RecordKind, handle: string, name: string, fields?: Partial<OrgRecord>) => OrgRecord;

/** A record whose id follows from its organisation, kind and handle. */
export function newRecord(
  scope: string,
  handle: string,
  name: string,
  fields: Partial<OrgRecord> = {},
): OrgRecord {
  // Fields come last and may replace even the id.
  return {
    id: idOf(`${scope}/${handle}`),
    name,
    handle,
    status: "active",
    createdAt: seedTime,
    updatedAt: seedTime,
    ...fields,
  };
}
