import { getPath } from "../../../core/support/documents/paths";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import type { ChoiceOption } from "../SelectOptions";
import { asText } from "../text/asText";

/**
 * Where the names stand that a field can hold: a collection, and the member of each entry that is its name. The
 * collection "." is the whole document; ":key" stands for the entry's own key.
 */
export type Names = {
  path: string;
  key: string;
  /** A fixed text that is stored ahead of the name. Values without it are no names. */
  before?: string;
  /** Names that are always there, without an entry. */
  given?: readonly string[];
  /** The member that tells people more about the entry. */
  title?: string;
  /** What the texts at `title` mean, where they are names in code. */
  titles?: Readonly<Record<string, string | undefined>>;
};

/** A collection can begin with ":key", too: the place of the edited entry in its document. */
export function namesOf({ opts, place = "" }: Pick<FieldWidgetProps, "opts" | "place">): Names {
  const { path = "", key = "", ...more } = (opts ?? {}) as Partial<Names>;
  return { path: path.replace(/^:key/, () => place), key, ...more };
}

export const lostNameText = { id: "field.lost-name", defaultMessage: "Nothing here is called “{name}”." };

/** The entries of the collection that carry a name, in alphabetical order, and then those that need no entry. */
function carriers(
  document: unknown,
  { path, key, given = [] }: Names,
): { name: string; raw: unknown; entry?: unknown }[] {
  const collection = path === "." ? document : getPath(document, path);
  const entries = typeof collection === "object" && collection !== null ? Object.entries(collection) : [];
  const named = entries.flatMap(([own, entry]) => {
    const name = key === ":key" ? own : getPath(entry, key);
    return name ? { name: String(name), raw: name, entry } : [];
  });
  named.sort((a, b) => (a.name < b.name ? -1 : a.name > b.name ? 1 : 0));
  return [...named, ...given.map((name) => ({ name, raw: name }))];
}

export const carriedNames = (document: unknown, names: Names): string[] =>
  carriers(document, names).map(({ name }) => name);

/** The name that a value holds, if it is one. */
export function nameIn(value: unknown, { before = "" }: Names): string | undefined {
  const text = typeof value === "string" || typeof value === "number" ? String(value) : "";
  return text.startsWith(before) ? text.slice(before.length) || undefined : undefined;
}

/** A name without the text that has to stand ahead of it, as "hours" for "values.hours". */
export function bareNameIn(value: unknown, { before }: Names): string | undefined {
  return before && typeof value === "string" && /^[\p{L}_$][\p{L}\d_$]*$/u.test(value) ? value : undefined;
}

/** What a field offers. */
export function nameChoices(document: unknown, names: Names): ChoiceOption[] {
  const { before = "", title, titles } = names;
  return [...new Map(carriers(document, names).map((each) => [each.name, each])).values()].map(
    ({ name, raw, entry }) => {
      const told = title && asText(getPath(entry, title));
      const more = told && (titles?.[told] ?? told);
      return { value: before ? before + name : raw, display: more ? `${name} - ${more}` : name };
    },
  );
}

/** The name that a value holds and nothing carries. */
export function lostNameIn(value: unknown, document: unknown, names: Names): string | undefined {
  const name = nameIn(value, names);
  return name && !carriedNames(document, names).includes(name) ? name : undefined;
}
