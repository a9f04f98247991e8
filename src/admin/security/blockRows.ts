import { byName } from "../../core/server/byName";
import type { AdminEntity } from "../frame/AdminEntity";
import type { PermissionBlock, SecurityOption } from "./PermissionBlock";

/** Not every question asks for the status. */
const isActive = (entity: AdminEntity) => !("status" in entity) || entity.status === "active";

/** The entities of a block that can be linked. */
export function blockRows(
  answer: object,
  { list }: PermissionBlock,
  filter: SecurityOption["filter"] = () => true,
): AdminEntity[] {
  const entities = (answer as Record<string, AdminEntity[] | null | undefined>)[list] ?? [];
  return entities.filter((entity) => isActive(entity) && filter(entity)).sort(byName);
}
