import { isRecord } from "../../../core/support/documents/isRecord";
import { getPath, pathKeys, setPath } from "../../../core/support/documents/paths";
import type { Named } from "../../../locales/TextId";
import { FieldKind } from "../FieldKind";
import type { FieldSpec } from "../FieldSpec";
import { fieldsOf, kindOf } from "./fieldsOf";

/** What an entry can be: its name, what a new one begins with, and the fields that only this kind has. */
export type EntryKind = Named & { start?: object; form: readonly FieldSpec[] };

export type EntryKinds = Readonly<Record<string, EntryKind>>;

/** What a field of the kind "kind" offers: where the entry says its kind, or once did, and a record for each. */
export type KindChoice = { path: string; olderPath?: string; kinds: EntryKinds };

/**
 * The entry as another kind. It begins with that kind's start, or with what it held when it was last of that kind, and
 * keeps what both kinds have the very same field for, and what no kind has one for.
 */
export function asKind(entry: unknown, choice: KindChoice, next: string, earlier?: unknown): object {
  const { path, kinds } = choice;
  // What only tells where a text is written is no field for it.
  const formOf = (kind: string) => (kinds[kind]?.form ?? []).filter((field) => field.kind !== FieldKind.HELP);
  const bare = fieldsOf(Object.keys(kinds).flatMap(formOf)).reduce(
    (rest, field) => without(rest, pathKeys(field.path)),
    entry,
  );
  const before = new Set(fieldsOf(formOf(kindOf(entry, choice)), entry));
  const begun = earlier
    ? withValues(bare as object, fieldsOf(formOf(next), earlier), earlier)
    : { ...(bare as object), ...structuredClone(kinds[next]?.start) };
  const shared = fieldsOf(formOf(next), begun).filter((field) => before.has(field));
  return withValues(setPath(begun, path, next || undefined), shared, entry);
}

const withValues = (entry: object, fields: readonly FieldSpec[], from: unknown): object =>
  fields
    .filter((field) => getPath(from, field.path) !== undefined)
    .reduce((made, field) => setPath(made, field.path, getPath(from, field.path)), entry);

/** What held nothing else goes with the value. */
function without(entry: unknown, [key = "", ...below]: readonly string[]): unknown {
  if (!isRecord(entry) || !Object.hasOwn(entry, key)) return entry;
  const { [key]: value, ...others } = entry;
  const left = below.length > 0 ? without(value, below) : {};
  return isRecord(left) && Object.keys(left).length === 0 ? others : { ...entry, [key]: left };
}
