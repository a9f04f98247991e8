import { newId } from "../../core/saving/addOnce";
import { ensureGone } from "../../core/saving/ensure";
import type { AdminDataService } from "../../core/server/AdminDataService";
import { fetchEntities } from "./AdminEntity";

/**
 * Answers the new record's id, where the server tells it. It begins empty, as those of others do: one whose answer got
 * lost is left in the list, and nobody goes on with a colleague's.
 */
export async function createEntity(model: AdminDataService, template: object): Promise<string | undefined> {
  return newId(await model.create(template));
}

/** For whoever gets no answer to that. */
export const maybeAdded = {
  id: "console.maybe-added",
  defaultMessage: "No answer came. Please look into the list before you add it again.",
};

/** Rejects when the record is still there. What is below it stays, and only the search finds it then. */
export async function deleteEntity(given: AdminDataService, id: string): Promise<void> {
  const model = given.visit.of(given);
  await ensureGone(
    () => model.delete({ id }),
    async () => (await fetchEntities(model)).some((entity) => entity.id === id),
  );
}
