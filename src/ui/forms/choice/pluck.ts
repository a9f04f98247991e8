import { getPath } from "../../../core/support/paths";
import type { FieldWidgetProps } from "../FieldWidgetProps";

/**
 * Where the names stand that a field can hold: a collection, and the member of each entry that is its name. The
 * collection "." is the whole document; ":key" stands for the entry's own key.
 */
export type Names = {
  path: string;
  key: string;
  /** A fixed text that is stored ahead of the name. Values without it are no names. */
  before?: string;
};

/** A collection can begin with ":key", too: the place of the edited entry in its document. */
export function namesOf({ opts, place = "" }: Pick<FieldWidgetProps, "opts" | "place">): Names {
  const { path = "", key = "", before } = (opts ?? {}) as Partial<Names>;
  return { path: path.replace(/^:key/, () => place), key, before };
}

/** The names that the entries of the collection carry, in their order. */
export function carriedNames(document: unknown, { path, key }: Names): string[] {
  const collection = path === "." ? document : getPath(document, path);
  if (typeof collection !== "object" || collection === null) return [];
  return Object.entries(collection).flatMap(([own, entry]) => {
    const name = key === ":key" ? own : getPath(entry, key);
    return name ? String(name) : [];
  });
}

/** The name that a value holds, if it is one. */
export function nameIn(value: unknown, { before = "" }: Names): string | undefined {
  const text = typeof value === "string" || typeof value === "number" ? String(value) : "";
  return text.startsWith(before) ? text.slice(before.length) || undefined : undefined;
}
