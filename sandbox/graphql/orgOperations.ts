/** What a signed-in person's session is made of: the organisation, its menus, trackers and swimlanes. */
import { selectLayouts, selectRecords } from "../queries/recordQueries";
import type { Member, Org, OrgRecord } from "../records";
import { joinOrg } from "../seed/newPerson";
import type { Operations } from "./endpoint";

function active(records: OrgRecord[]): OrgRecord[] {
  return records.filter(({ status }) => status === "active");
}

/** The entities that one of the member's groups was given; admins may use all. */
export function granted(org: Org, member: Member, entity: string, records: OrgRecord[]): OrgRecord[] {
  if (member.role === "admin") return records;
  const ids = new Set(
    org.links
      .filter((link) => link.entity === entity && member.groups.has(link.groupId))
      .map((link) => link.entityId),
  );
  return records.filter(({ id }) => ids.has(id));
}

export const orgOperations: Operations = {
  orgs: ({ id }: { id?: string }, { person, platform }) =>
    platform
      .orgsOf(person.id)
      .filter((org) => !id || org.id === id)
      .map((org) => {
        const { role, title, externalId, externalStatus } = org.members.get(person.id)!;
        return { ...org, role, title, externalId, externalStatus };
      }),

  orgStatus: ({ scope }: { scope?: string }, { org, person }) => {
    const revision = org.revisions.get(scope === "inbox" ? `inbox ${person.id}` : "dispatch") ?? 0;
    return { scope, result: true, message: "", hash: `${scope}-${revision}` };
  },

  swimlanes: (_: unknown, { org }) => active(org.records.swimlanes),

  swimlanesForPost: (_: unknown, { org, member }) =>
    granted(org, member, "swimlane-create", active(org.records.swimlanes)),

  links({ entity }: { entity?: string }, { org, member }) {
    const offered = () => {
      if (entity === "group") return active(org.records.groups);
      const records = entity === "swimlane-create" ? org.records.swimlanes : org.records.trackers;
      return granted(org, member, entity ?? "", active(records));
    };
    return offered().map(({ id, name }) => ({ entity, entityId: id, name }));
  },

  trackers: ({ query }: { query?: string }, { org }) =>
    query ? selectRecords(query, org.records.trackers) : active(org.records.trackers),

  layouts: ({ query }: { query?: string }, { org }) =>
    selectLayouts(
      query,
      /^\s*(id\s*:|[0-9a-f-]{36}\s*$)/i.test(query ?? "") ? org.records.layouts : active(org.records.layouts),
    ),

  resourceAvailability: (_: unknown, { org }) => active(org.records.resourceAvailability),

  userDispatchLabels: (_: unknown, { org }) =>
    active(org.records.labels).filter(({ kind }) => kind === "dispatch"),

  pages({ id, parentId }: { id?: string; parentId?: string }, { org }) {
    if (id) return org.records.pages.filter((page) => page.id === id);
    return active(org.records.pages).filter(({ parent }) => (parent ?? null) === (parentId ?? null));
  },

  checkJoinCode({ code }: { code: string }, { platform }) {
    for (const org of platform.orgs) {
      const invite = active(org.records.invites).find((record) => record.code === code.trim().toUpperCase());
      if (invite) return { ...invite, orgId: org.id };
    }
    return null;
  },

  subscribeJoinCode({ code }: { code: string }, { person, platform }) {
    const org = platform.orgs.find(({ records }) =>
      active(records.invites).some((invite) => invite.code === code.trim().toUpperCase()),
    );
    if (!org) return { id: null, result: false, error: "Nobody knows this code" };
    const known = org.members.get(person.id);
    if (known && known.status !== "active")
      return { id: null, result: false, error: "Your membership has ended" };
    if (!known) joinOrg(org, person);
    return { id: org.id, result: true };
  },
};
