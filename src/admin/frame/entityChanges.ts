import { newId } from "../../core/saving/addOnce";
import { ensureGone } from "../../core/saving/ensure";
import { saveChanges } from "../../core/saving/saveChanges";
import type { AdminDataService } from "../../core/server/AdminDataService";
import { Log } from "../../core/support/Log";
import { type AdminEntity, fetchEntities, placeOf } from "./AdminEntity";
import type { EntityPage } from "./EntityPage";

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

/**
 * Rejects when the record is still there, as it was. What is below it moves up first, or nobody would find it any more.
 */
export async function deleteEntity(
  given: AdminDataService,
  id: string,
  { tabs, beforeDelete }: Pick<EntityPage, "tabs" | "beforeDelete">,
): Promise<void> {
  const { visit } = given;
  const model = visit.of(given);
  const settle = await beforeDelete?.(id, visit);
  const listed = await fetchEntities(model);
  const below = listed.filter(({ parent }) => parent === id);
  const above = listed.find((entity) => entity.id === id)?.parent ?? null;
  const isThere = async () => (await fetchEntities(model)).some((entity) => entity.id === id);
  const move = (child: AdminEntity, from: string | null, to: string | null) =>
    saveChanges(
      { changes: { parent: to }, from: { parent: from } },
      placeOf(model, child.id, { fields: [], tabs }),
    );
  try {
    for (const child of below) await move(child, id, above);
    await ensureGone(() => model.delete({ id }), isThere);
  } catch (failure) {
    if (await isThere().catch(() => false)) {
      for (const child of below) await move(child, above, id).catch(Log.error);
    }
    throw failure;
  }
  await settle?.();
}
