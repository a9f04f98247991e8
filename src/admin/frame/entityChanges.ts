import type { AdminDataService } from "../../core/server/AdminDataService";
import { type AdminEntity, fetchEntities } from "./AdminEntity";

/** Answers the new record's id; nothing where the server keeps that to itself. Rejects when none was made. */
export async function createEntity(
  model: AdminDataService,
  template: object,
  known: readonly AdminEntity[] | undefined,
): Promise<string | undefined> {
  try {
    const { data } = await model.create(template);
    const [answer] = Object.values(data as Record<string, unknown>);
    const id = typeof answer === "object" ? (answer as { id?: unknown } | null)?.id : answer;
    return typeof id === "string" ? id : undefined;
  } catch (failure) {
    // The answer can get lost after the server has acted. Made a second time, the record would be there twice.
    if (!known) throw failure;
    const knownIds = new Set(known.map(({ id }) => id));
    const unknown = (await fetchEntities(model)).filter(({ id }) => !knownIds.has(id));
    if (unknown.length !== 1) throw failure;
    return unknown[0]!.id;
  }
}

/** Rejects when the record is still there. */
export async function deleteEntity(model: AdminDataService, id: string): Promise<void> {
  const reply = await model.delete({ id });
  if (!(reply instanceof Error)) return;
  const isGone = (await fetchEntities(model)).every((entity) => entity.id !== id);
  if (!isGone) throw reply;
}
