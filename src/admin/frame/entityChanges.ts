import type { AdminDataService } from "../../core/server/AdminDataService";
import { type AdminEntity, fetchEntities } from "./AdminEntity";

/** Answers the new record's id, as far as it can be known. Rejects when none was made. */
export async function createEntity(
  model: AdminDataService,
  template: object,
  known: readonly AdminEntity[] | undefined,
): Promise<string | undefined> {
  let failure: unknown;
  try {
    const { data } = await model.create(template);
    const [answer] = Object.values(data as Record<string, unknown>);
    const id = typeof answer === "object" ? (answer as { id?: unknown } | null)?.id : answer;
    if (typeof id === "string") return id;
  } catch (error) {
    failure = error;
  }
  // Some answers keep the id to themselves. Others get lost after the server has acted: made a second time, the
  // record would be there twice.
  const created = known && (await findNew(model, known).catch(() => undefined));
  if (!created && failure) throw failure;
  return created;
}

async function findNew(model: AdminDataService, known: readonly AdminEntity[]): Promise<string | undefined> {
  const knownIds = new Set(known.map(({ id }) => id));
  const unknown = (await fetchEntities(model)).filter(({ id }) => !knownIds.has(id));
  return unknown.length === 1 ? unknown[0]!.id : undefined;
}

/** Rejects when the record is still there. */
export async function deleteEntity(model: AdminDataService, id: string): Promise<void> {
  const reply = await model.delete({ id });
  if (!(reply instanceof Error)) return;
  const isGone = (await fetchEntities(model)).every((entity) => entity.id !== id);
  if (!isGone) throw reply;
}
