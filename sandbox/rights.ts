/** What the members of a group may use: an organisation's links say it, entity by entity. */
import type { Platform } from "./Platform";
import type { RecordKind } from "./recordKinds";
import type { Member, Org, OrgRecord } from "./records";

/** The keys of rights, and the records that each is about. Group channels are no records. */
export const rights = {
  channel: undefined,
  droplets: "droplets",
  group: "groups",
  invite: "invites",
  "label-dispatch": "labels",
  layout: "layouts",
  managed: "managedChannels",
  "program-kind": "programKinds",
  script: "scripts",
  swimlane: "swimlanes",
  "swimlane-create": "swimlanes",
  "tracker-create": "trackers",
  wiki: "pages",
} satisfies Record<string, RecordKind | undefined>;
export type Right = keyof typeof rights;

export function isRight(entity: string): entity is Right {
  return Object.hasOwn(rights, entity);
}

function idsGranted({ links }: Org, { groups }: Member, right: Right): Set<string> {
  const own = links.filter(({ entity, groupId }) => entity === right && groups.has(groupId));
  return new Set(own.map(({ entityId }) => entityId));
}

/** The records that one of the member's groups was given; admins may use all. */
export function granted(org: Org, member: Member, right: Right, records: OrgRecord[]): OrgRecord[] {
  if (member.role === "admin") return records;
  const ids = idsGranted(org, member, right);
  return records.filter(({ id }) => ids.has(id));
}

/** Whom the member may find: the people of the groups that theirs may see, and those who are in none. */
export function isVisibleTo(org: Org, member: Member): (other: Member) => boolean {
  if (member.role === "admin") return () => true;
  const ids = idsGranted(org, member, "group");
  return (other) =>
    other === member || other.groups.size === 0 || [...other.groups].some((group) => ids.has(group));
}

const isCoach = ({ records }: Org, { groups }: Member) =>
  records.groups.some(({ id, handle }) => handle === "coaches" && groups.has(id));

/**
 * Whoever has recorded somebody, such as a child, keeps their details and picture, until they have signed in themselves.
 * To name a member as a relative gives no right: anybody can.
 */
export const keepsDetailsOf = ({ people, relations }: Platform, personId: string, relativeId: string) =>
  !people.get(relativeId)?.lastSignInAt &&
  relations.some(({ fromId, toId, isRecorded }) => isRecorded && fromId === personId && toId === relativeId);

/**
 * Whose numbers, addresses and birthdays somebody may know: those of whom they recorded and of their coaches; as a coach
 * or an admin, those of all members.
 */
export function isKnownTo(platform: Platform, personId: string): (otherId: string) => boolean {
  const orgs = platform.orgsOf(personId).map((org) => {
    const member = org.members.get(personId)!;
    return { org, knowsAll: member.role === "admin" || isCoach(org, member) };
  });
  return (otherId) =>
    otherId === personId ||
    keepsDetailsOf(platform, personId, otherId) ||
    orgs.some(({ org, knowsAll }) => {
      const other = org.members.get(otherId);
      return other && (knowsAll || isCoach(org, other));
    });
}

/** A right to a page of the notebooks covers the pages below it. */
export function readablePages(org: Org, member: Member): OrgRecord[] {
  const { pages } = org.records;
  const readable = new Set(granted(org, member, "wiki", pages).map(({ id }) => id));
  const byId = new Map(pages.map((page) => [page.id, page]));
  const isReadable = (page: OrgRecord | undefined, depth = 0): boolean =>
    page !== undefined &&
    depth < pages.length &&
    (readable.has(page.id) || isReadable(byId.get(page.parent ?? ""), depth + 1));
  return pages.filter((page) => isReadable(page));
}

/** People enter the group channels that one of their groups was given, and leave those that none has any more. */
export function settleChannels({ channels }: Platform, org: Org, members: Iterable<Member>): void {
  const own = [...channels.values()].filter(({ orgId, kind }) => orgId === org.id && kind === "group");
  if (own.length === 0) return;
  for (const member of members) {
    const ids = member.status === "active" ? idsGranted(org, member, "channel") : new Set();
    for (const channel of own) {
      const { id } = member.person;
      if (!ids.has(channel.id)) channel.members.delete(id);
      else if (!channel.members.has(id)) channel.members.set(id, new Date().toISOString());
    }
  }
}
