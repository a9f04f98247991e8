/*
 * Turns the records of an organisation into links that say which group has which right on which
 * entity. `idsOf` picks the records, `grant` pairs their ids with groups, and `forAll` does so for
 * coaches and members alike. The records have to be complete beforehand, as later ones get no
 * link.
 */
import { idOf } from "../ids";
import type { GroupLink, Org, OrgRecord } from "../records";
import type { Right } from "../rights";

/** Coaches and members may use almost everything; admins may anyway. */
export function seedRights(
  { id, records }: Pick<Org, "id" | "records">,
  coachesOnly: Set<string>,
): GroupLink[] {
  // The handles "coaches" and "members" must be among the groups; a missing one would leave
  // `groupId` undefined without an error.
  const groupIds = new Map(records.groups.map((group) => [group.handle, group.id]));
  // One link for each pair: 3 entities and 2 groups give 6.
  const grant = (entity: Right, entityIds: string[], ...groups: string[]): GroupLink[] =>
    entityIds.flatMap((entityId) =>
      groups.map((group) => ({ entity, entityId, groupId: groupIds.get(group)! })),
    );
  const idsOf = (list: OrgRecord[], isMeant: (record: OrgRecord) => boolean = () => true) =>
    list.filter(isMeant).map((record) => record.id);
  const forAll = (entity: Right, entityIds: string[]) => grant(entity, entityIds, "coaches", "members");
  // Applied to trackers only: coaches may create entries in all of them, members not in those
  // named in `coachesOnly`.
  const isOpen = ({ handle }: OrgRecord) => !coachesOnly.has(handle);

  // Lists with an exception are split by handle, so "menu-coaches" is left out of the shared
  // layouts and granted to coaches further down. Renaming such a record changes who gets it.
  return [
    ...forAll("channel", [idOf(`${id}/group`)]),
    ...forAll("group", idsOf(records.groups)),
    ...forAll(
      "label-dispatch",
      idsOf(records.labels, ({ kind }) => kind === "dispatch"),
    ),
    ...forAll(
      "layout",
      idsOf(records.layouts, ({ handle }) => handle !== "menu-coaches"),
    ),
    ...forAll("managed", idsOf(records.managedChannels)),
    ...forAll("program-kind", idsOf(records.programKinds)),
    ...forAll(
      "script",
      idsOf(records.scripts, ({ handle }) => handle === "plan-weeks"),
    ),
    ...forAll("swimlane", idsOf(records.swimlanes)),
    ...forAll(
      "wiki",
      idsOf(records.pages, ({ parent }) => !parent),
    ),
    ...grant("tracker-create", idsOf(records.trackers), "coaches"),
    ...grant("tracker-create", idsOf(records.trackers, isOpen), "members"),
    ...grant("swimlane-create", idsOf(records.swimlanes), "coaches"),
    ...grant(
      "swimlane-create",
      idsOf(records.swimlanes, ({ handle }) => handle !== "news"),
      "members",
    ),
    ...grant(
      "layout",
      idsOf(records.layouts, ({ handle }) => handle === "menu-coaches"),
      "coaches",
    ),
    ...grant("droplets", idsOf(records.droplets), "coaches"),
    ...grant("invite", idsOf(records.invites), "members"),
  ];
}
