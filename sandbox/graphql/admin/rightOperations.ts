/** Which groups may use what. */
import { checkLink, Refusal } from "../../Refusal";
import type { GroupLink, Org } from "../../records";
import { isRight, rights, settleChannels } from "../../rights";
import type { Caller } from "../Caller";
import type { Operations } from "../endpoint";
import { find } from "./recordOperations";

/**
 * A falsy entry in rights means that the entity points to a channel of the platform and not to a
 * record of the organisation. Undefined stands for both an unknown entity and a missing record,
 * and addLink relies on that to refuse.
 */
function nameOf({ org, platform }: Caller, { entity, entityId }: GroupLink): string | undefined {
  if (!isRight(entity)) return undefined;
  const kind = rights[entity];
  return kind
    ? org.records[kind].find(({ id }) => id === entityId)?.name
    : platform.channels.get(entityId)?.name;
}

const isSame = (one: GroupLink, other: GroupLink) =>
  one.entity === other.entity && one.entityId === other.entityId && one.groupId === other.groupId;

const membersOf = ({ members }: Org, groupId: string) =>
  [...members.values()].filter(({ groups }) => groups.has(groupId));

export const rightOperations: Operations = {
  linksByType({ entityList }: { entityList: string[] }, caller) {
    const { links, records } = caller.org;
    const groupNames = new Map(records.groups.map(({ id, name }) => [id, name]));
    return links
      .filter(({ entity }) => entityList.includes(entity))
      .map((link) => ({ ...link, name: nameOf(caller, link), groupName: groupNames.get(link.groupId) }));
  },

  // The checks run before the push, so a refused link leaves org.links as it was. A link that is
  // there already is not pushed twice.
  addLink({ entity, entityId, groupId }: GroupLink, caller) {
    const { org, platform } = caller;
    const link = { entity, entityId, groupId };
    if (!isRight(entity)) throw new Refusal(`"${entity}" is no right`);
    find(org, "groups", groupId);
    if (nameOf(caller, link) === undefined) throw new Refusal("This organisation has no such record");
    const isThere = org.links.some((other) => isSame(other, link));
    checkLink(isThere);
    if (!isThere) org.links.push(link);
    // This comes after the push, so settleChannels sees the links with the new one among them.
    if (entity === "channel") settleChannels(platform, org, membersOf(org, groupId));
    return true;
  },

  removeLink({ entity, entityId, groupId }: GroupLink, { org, platform }) {
    // Comparing all three fields keeps other groups' links to the same record. Removing a link
    // that does not exist still answers true.
    org.links = org.links.filter((other) => !isSame(other, { entity, entityId, groupId }));
    // Group membership is kept on the members and not in the links, so the people concerned can
    // still be found after the link has gone.
    if (entity === "channel") settleChannels(platform, org, membersOf(org, groupId));
    return true;
  },
};
