import { PendingValues } from "../../core/saving/PendingValues";
import { grouped } from "../../core/support/documents/grouped";
import { notices } from "../../ui/notices/notices";
import { type GroupLink, GroupLinkService } from "./GroupLinkService";
import type { PermissionKey } from "./PermissionBlock";

/** That the members of one group hold one permission on one entity. */
export type LinkIds = readonly [permission: PermissionKey, entityId: string, groupId: string];

const identify = ([entity, entityId, groupId]: LinkIds) => ({ entity, entityId, groupId });

/** Which links admins are making and taking. */
export const groupLinks = new PendingValues<boolean, LinkIds>({
  name: "links",
  async read([entity, entityId, groupId], visit) {
    return (await visit.of(GroupLinkService.Instance).groupsOf(entity, entityId)).includes(groupId);
  },
  write(ids, isLinked, _now, visit) {
    const service = visit.of(GroupLinkService.Instance);
    return isLinked ? service.create(identify(ids)) : service.delete(identify(ids));
  },
  tell: (failure) =>
    notices.fail(failure, {
      id: "admin.security.refused",
      defaultMessage: "A permission could not be changed. Please try again.",
    }),
});

/** The links as the server had them, with what was changed since. */
export class StoredLinks {
  /** By entity: a key for each of the many thousands would hold up the page. */
  private readonly byEntity: ReadonlyMap<unknown, readonly GroupLink[]>;

  constructor(
    links: readonly GroupLink[],
    readonly askedAt: number,
  ) {
    this.byEntity = grouped(links, ({ entityId }) => entityId);
  }

  has(ids: LinkIds): boolean {
    const [permission, entityId, groupId] = ids;
    const isStored = (link: GroupLink) => link.groupId === groupId && link.entity === permission;
    const pending = groupLinks.since(this.askedAt, ids);
    return pending?.value ?? this.byEntity.get(entityId)?.some(isStored) ?? false;
  }
}
