import { getPath, pathKeys, setPath } from "../../core/support/documents/paths";
import { carriedNames, type Names, nameIn, namesOf } from "../../ui/forms/choice/pluck";
import { fieldState } from "../../ui/forms/FieldConditional";
import { FieldKind } from "../../ui/forms/FieldKind";
import type { FieldSpec } from "../../ui/forms/FieldSpec";
import { fieldsOf, nestedFields } from "../../ui/forms/structured/fieldsOf";
import { entryAt, entryPath, fieldPath, wholeDocument } from "../builder/entryPath";
import type { BuilderSection } from "./BuilderSection";

type Form = readonly FieldSpec[];

/** A value that names something elsewhere in its document. */
type Reference = { path: string; name: string; names: Names };

/** Entries that aren't changed stay the same objects: a keystroke reads one of hundreds. */
const known = new WeakMap<object, { form: Form; place: string; references: readonly Reference[] }>();

function referencesOf(entry: object, form: Form, place: string): readonly Reference[] {
  const before = known.get(entry);
  if (before?.form === form && before.place === place) return before.references;
  const references = referencesIn(entry, form, place, place);
  known.set(entry, { form, place, references });
  return references;
}

/** `within` is the path of the entry itself, which can stand in a list of the one at `place`. */
function referencesIn(entry: unknown, form: Form, place: string, within: string): Reference[] {
  return fieldsOf(form, entry).flatMap((field): Reference[] => {
    if (fieldState(field.conditional, entry, place) !== "shown") return [];
    const value = getPath(entry, field.path);
    const path = fieldPath(within, field.path);
    if (field.kind === FieldKind.PLUCK) {
      const names = namesOf({ opts: field.opts, place });
      const name = nameIn(value, names);
      return name ? [{ path, name, names }] : [];
    }
    const rowForm = Array.isArray(value) ? nestedFields(field) : [];
    if (rowForm.length === 0) return [];
    return (value as unknown[]).flatMap((row, index) =>
      referencesIn(row, rowForm, place, `${path}[${index}]`),
    );
  });
}

/** All that a section's entries name, with the path of each entry. */
function entriesOf(
  document: object,
  section: BuilderSection,
): [path: string, references: readonly Reference[]][] {
  if (section.kind === "home" || !section.form) return [];
  const { path, form } = section;
  const value = entryAt(document, path) ?? {};
  const entries: [string, unknown][] =
    section.kind === "properties"
      ? [[path === "." ? wholeDocument : path, value]]
      : Object.entries(value).map(([key, entry]) => [entryPath(path, key), entry]);
  return entries.flatMap(([place, entry]) =>
    typeof entry === "object" && entry !== null ? [[place, referencesOf(entry, form, place)]] : [],
  );
}

/** Where the names stand that the entries of a document use. */
export const usedNames = (document: object, sections: readonly BuilderSection[]): Names[] =>
  sections
    .flatMap((section) => entriesOf(document, section))
    .flatMap(([, references]) => references.map(({ names }) => names));

/** A name that nothing in the document carries, and the entry that holds it. */
export type LostName = { entry: string; path: string; name: string };

/** What the entries of a document name in vain. */
export function lostNames(document: object, sections: readonly BuilderSection[]): LostName[] {
  const carried = new Map<string, ReadonlySet<string>>();
  const isCarried = ({ name, names }: Reference) => {
    const source = `${names.path} ${names.key}`;
    if (!carried.has(source)) carried.set(source, new Set(carriedNames(document, names)));
    return carried.get(source)!.has(name);
  };
  return sections
    .flatMap((section) => entriesOf(document, section))
    .flatMap(([entry, references]) =>
      references
        .filter((reference) => !isCarried(reference))
        .map(({ path, name }) => ({ entry, path, name })),
    );
}

/** Whether the value or the key at the path is one of these names. */
function isAmong(path: string, { path: collection, key }: Names): boolean {
  const keys = pathKeys(path);
  const above = collection === "." ? [] : pathKeys(collection);
  const below = key === ":key" ? [] : pathKeys(key);
  return (
    keys.length === above.length + 1 + below.length &&
    above.every((each, index) => each === keys[index]) &&
    below.every((each, index) => each === keys[above.length + 1 + index])
  );
}

/** All that call an entry by its name, found before the name changes. */
export type Namesakes = {
  name: string;
  places: readonly { path: string; before?: string }[];
  /** Names of the entries beside it. */
  taken: ReadonlySet<string>;
};

/**
 * Who names the entry whose name stands at the path: a value such as "variants[2].handle", or with the entry's own
 * path its key. Any other change of the document makes the answer void.
 */
export function namesakes(document: object, path: string, sections: readonly BuilderSection[]): Namesakes {
  const references = sections
    .flatMap((section) => entriesOf(document, section))
    .flatMap(([, references]) => references)
    .filter(({ names }) => isAmong(path, names));
  const names = references[0]?.names;
  const name = names?.key === ":key" ? pathKeys(path).at(-1)! : String(getPath(document, path) ?? "");
  const carried = names ? carriedNames(document, names) : [];
  const others = carried.filter((_each, index) => index !== carried.indexOf(name));
  // Where two have the same name, the other one can be meant.
  const meant = others.includes(name) ? [] : references.filter((each) => each.name === name);
  return {
    name,
    places: meant.map(({ path, names }) => ({ path, before: names.before })),
    taken: new Set(others),
  };
}

/** Has all that name an entry follow its new name. While that is empty or another's, they keep the old one. */
export function withName(document: object, next: string, { name, places, taken }: Namesakes): object {
  const followed = next && !taken.has(next) ? next : name;
  return places.reduce(
    (changed, { path, before = "" }) => setPath(changed, path, before + followed),
    document,
  );
}
