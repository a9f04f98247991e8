import { saveChanges } from "../../core/saving/saveChanges";
import type { AdminDataService } from "../../core/server/AdminDataService";
import { GroupLinkService, setLink } from "../security/GroupLinkService";
import type { PermissionKey } from "../security/PermissionBlock";
import { type AdminEntity, fetchEntities, placeOf } from "./AdminEntity";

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

/** Rejects when the record is still there. What is below it moves up first, or nobody would find it any more. */
export async function deleteEntity(
  model: AdminDataService,
  id: string,
  right?: PermissionKey,
): Promise<void> {
  const listed = await fetchEntities(model);
  const below = listed.filter(({ parent }) => parent === id);
  const above = listed.find((entity) => entity.id === id)?.parent ?? null;
  // A record at the root has rights of its own, which hold for all below it.
  const groups =
    below.length > 0 && right && !above ? await GroupLinkService.Instance.groupsOf(right, id) : [];
  for (const child of below) {
    for (const groupId of groups) {
      const isReadable = await setLink({ entity: right!, entityId: child.id, groupId }, true);
      if (!isReadable) throw new Error(`${child.name} would lose its readers`);
    }
    const move = { changes: { parent: above }, from: { parent: id } };
    await saveChanges(move, placeOf(model, child.id, { fields: [] }));
  }
  try {
    await model.delete({ id });
  } catch (failure) {
    const isGone = (await fetchEntities(model)).every((entity) => entity.id !== id);
    if (!isGone) throw failure;
  }
}
