import type { AdminDataService } from "../../core/server/AdminDataService";
import { accepted } from "../../core/server/accepted";
import { type AdminEntity, fetchEntities } from "./AdminEntity";

/** Answers the new record's id; nothing where the server keeps that to itself. Rejects when none was made. */
export async function createEntity(
  model: AdminDataService,
  template: object,
  known: readonly AdminEntity[],
): Promise<string | undefined> {
  try {
    const { data } = await model.create(template);
    const [answer] = Object.values(data as Record<string, string | { id?: string }>);
    return typeof answer === "object" ? answer.id : answer;
  } catch (failure) {
    // The answer can get lost after the server has acted. Made a second time, the record would be there twice.
    const knownIds = new Set(known.map(({ id }) => id));
    const unknown = (await fetchEntities(model)).filter(({ id }) => !knownIds.has(id));
    if (unknown.length !== 1) throw failure;
    return unknown[0]!.id;
  }
}

/** Rejects when the record is still there. */
export async function deleteEntity(model: AdminDataService, id: string): Promise<void> {
  const reply = await model.delete({ id });
  if (accepted(reply)) return;
  const isGone = (await fetchEntities(model)).every((entity) => entity.id !== id);
  if (!isGone) throw new Error(`Not deleted: ${id}`);
}
