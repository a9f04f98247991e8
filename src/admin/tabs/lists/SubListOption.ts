import { getPath } from "../../../core/support/documents/paths";
import type { Memberships } from "../../../people/users/memberships";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";

export type SubListRow = Record<string, unknown>;

/** Where a column's value lies in a row; with a transform and its parameter for values that aren't shown as they are. */
export type SubListField = string | [path: string, transform: string, parameter?: string];

/** Rows that belong to a record, such as the users of a channel. */
export type SubListOption = {
  kind: "flat";
  /** Names the list. */
  title?: string;
  query: (entityId: string) => Promise<{ data?: unknown }>;
  /** Where the rows lie in the answer's data. */
  path: string;
  /** A column each. */
  fields: readonly SubListField[];
  formats?: readonly { kind?: "text" | "datetime" | "uid"; flex?: string }[];
  headers?: readonly string[];
  /** The field that tells the rows apart; `id` where nothing is said. */
  identity?: string;
  /** Whether a row is there. With it, rows can be removed. */
  present?: Memberships;
  /** What has to be entered to add a row. */
  form?: readonly FieldSpec[];
  ready?: (document: SubListRow) => boolean;
  add?: (document: SubListRow, entityId: string) => Promise<unknown>;
};

export async function readRows({ query, path }: SubListOption, entityId: string): Promise<SubListRow[]> {
  const { data } = await query(entityId);
  return (getPath(data, path) ?? []) as SubListRow[];
}
