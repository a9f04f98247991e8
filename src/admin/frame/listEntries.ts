import { isMissing } from "../../core/support/isMissing";
import type { AdminEntity } from "./AdminEntity";
import type { EntityListOptions } from "./EntityPage";

export type ListEntry = { id: string; text: string; entity: AdminEntity };

const byCharacters = (one: string, other: string) => (one < other ? -1 : one > other ? 1 : 0);

/** The page's records in the order of their texts. */
export function listEntries(
  entities: readonly AdminEntity[],
  { filter, display = "name" }: EntityListOptions = {},
): ListEntry[] {
  return (filter ? entities.filter(filter) : entities)
    .map((entity) => {
      const text = entity[display];
      return { id: entity.id, text: isMissing(text) ? "----" : String(text), entity };
    })
    .sort((one, other) => byCharacters(one.text, other.text));
}

/** Those that have every word of the search in their text. */
export function matchingEntries(entries: readonly ListEntry[], search?: string): readonly ListEntry[] {
  if (!search) return entries;
  const words = search.toLowerCase().split(" ");
  return entries.filter(({ text }) => {
    const lower = text.toLowerCase();
    return words.every((word) => lower.includes(word));
  });
}
