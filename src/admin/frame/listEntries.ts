import { isMissing } from "../../core/support/documents/isMissing";
import { compareText } from "../../core/support/texts/texts";
import type { AdminEntity } from "./AdminEntity";
import type { EntityListOptions } from "./EntityPage";

/** `text` is what the list is sorted by, `name` what it shows; a search finds both. */
export type ListEntry = { id: string; text: string; name: string; entity: AdminEntity };

const sortedText = (entity: AdminEntity, { display = "name" }: EntityListOptions) =>
  isMissing(entity[display]) ? "----" : String(entity[display]);

/** The page's records in the order of their texts. */
export function listEntries(
  entities: readonly AdminEntity[],
  options: EntityListOptions = {},
): readonly ListEntry[] {
  return (options.filter ? entities.filter(options.filter) : entities)
    .map((entity) => ({ id: entity.id, text: sortedText(entity, options), entity }))
    .sort((one, other) => compareText(one.text, other.text))
    .map((entry, position) => ({
      ...entry,
      name: options.displayFn?.(entry.entity, position) ?? entry.text,
    }));
}

/** Those that have every word of the search. */
export function matchingEntries(entries: readonly ListEntry[], search = ""): readonly ListEntry[] {
  const words = search.toLowerCase().split(" ");
  return entries.filter(({ text, name }) => {
    const lower = `${text} ${name}`.toLowerCase();
    return words.every((word) => lower.includes(word));
  });
}
