import { idOf } from "../ids";
import type { OrgRecord } from "../records";

export const seedTime = "2024-01-15T09:00:00.000Z";

/** A record whose id follows from its organisation, kind and handle. */
export function newRecord(
  scope: string,
  handle: string,
  name: string,
  fields: Partial<OrgRecord> = {},
): OrgRecord {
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
