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

/** What an entry was before it became another kind, by the choice at this path. */
const former = new WeakMap<object, { entry: object; path: string }>();

/**
 * The entry as another kind. It keeps what only its former kind shows, and loses what the two read differently; whoever
 * goes straight back has that again, too.
 */
export function asKind(entry: object, choice: KindChoice, next: string): object {
  const { path, kinds } = choice;
  // What only tells where a text is written is no field for it.
  const formOf = (kind: string, of = entry) =>
    fieldsOf(kinds[kind]?.form ?? [], of).filter((field) => field.kind !== FieldKind.HELP);
  const before = formOf(kindOf(entry, choice));
  // What a kind in between didn't show is still that of the one before it.
  let isStraight = true;
  for (let last = former.get(entry); last; last = former.get(last.entry)) {
    const kind = kindOf(last.entry, choice);
    isStraight &&= last.path === path;
    if (isStraight && kind === next) return last.entry;
    const shown = new Set(before.map((field) => field.path));
    before.push(...formOf(kind, last.entry).filter((field) => !shown.has(field.path)));
  }
  const kept = formOf(next).reduce((rest, field) => {
    const keys = pathKeys(field.path);
    if (!holds(field, getPath(rest, keys[0]!))) return without(rest, keys.slice(0, 1));
    return before.some((former) => isReadOtherwise(former, field)) ? without(rest, keys) : rest;
  }, entry);
  const made = setPath({ ...structuredClone(kinds[next]?.start), ...kept }, path, next || undefined);
  former.set(made, { entry, path });
  return made;
}

const isReadOtherwise = (one: FieldSpec, other: FieldSpec) =>
  one.path === other.path &&
  (one.kind !== other.kind || one.resource !== other.resource || one.title !== other.title);

/** Some kinds have a list where others have a record or a text. */
function holds({ path, kind }: FieldSpec, value: unknown): boolean {
  if (value === undefined) return true;
  if (pathKeys(path).length > 1) return isRecord(value);
  if (Array.isArray(value)) return kind !== FieldKind.CODE;
  return kind !== FieldKind.TABLE && kind !== FieldKind.FIELD_LIST;
}

/** What held nothing else goes with the value. */
function without<T extends object>(entry: T, [key = "", ...below]: readonly string[]): T {
  if (!Object.hasOwn(entry, key)) return entry;
  const { [key]: value, ...others } = entry as Record<string, unknown>;
  const left = isRecord(value) && below.length > 0 ? without(value, below) : {};
  return (Object.keys(left).length === 0 ? others : { ...entry, [key]: left }) as T;
}
