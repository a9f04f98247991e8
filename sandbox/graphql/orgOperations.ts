/** What a signed-in person's session is made of: the organisation, its menus, trackers and swimlanes. */

import { enterOrg } from "../enterOrg";
import type { Platform } from "../Platform";
import { readIdQuery } from "../queries/QueryText";
import { selectLayouts, selectRecords } from "../queries/recordQueries";
import type { Org, OrgRecord } from "../records";
import { granted, isRight, type Right, readablePages, rights, settleChannels } from "../rights";
import type { Operations } from "./endpoint";

const isSingle = (query = "") => readIdQuery(query) !== undefined;

function active(records: OrgRecord[]): OrgRecord[] {
  return records.filter(({ status }) => status === "active");
}

function findInvite({ orgs }: Platform, text: string): { org: Org; invite: OrgRecord } | undefined {
  const code = text.trim().toUpperCase();
  for (const org of orgs) {
    const invite = active(org.records.invites).find((record) => record.code === code);
    if (invite) return { org, invite };
  }
  return undefined;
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

  swimlanes: (_: unknown, { org, member }) => granted(org, member, "swimlane", active(org.records.swimlanes)),

  swimlanesForPost: (_: unknown, { org, member }) =>
    granted(org, member, "swimlane-create", active(org.records.swimlanes)),

  /** What the member may choose from. */
  links({ entity }: { entity?: string }, { org, member }) {
    const kind = isRight(entity ?? "") && rights[entity as Right];
    if (!kind) return [];
    return granted(org, member, entity as Right, active(org.records[kind])).map(({ id, name }) => ({
      entity,
      entityId: id,
      name,
    }));
  },

  trackers: ({ query }: { query?: string }, { org }) =>
    query ? selectRecords(query, org.records.trackers) : active(org.records.trackers),

  /** A single layout is found also when it is retired: what refers to it still shows. */
  layouts: ({ query }: { query?: string }, { org, member }) =>
    granted(org, member, "layout", selectLayouts(query, org.records.layouts)).filter(
      ({ status }) => status === "active" || isSingle(query),
    ),

  /** The windows that can be booked: of resources that are there, and until the last day of their period is over. */
  resourceAvailability(_: unknown, { org }) {
    const resources = new Set(active(org.records.resources).map(({ id }) => id));
    const dayAgo = Date.now() - 86_400_000;
    return active(org.records.resourceAvailability).filter(
      ({ resourceId, periodEnd }) =>
        resources.has(String(resourceId)) && (!periodEnd || Date.parse(String(periodEnd)) > dayAgo),
    );
  },

  userDispatchLabels: (_: unknown, { org, member }) =>
    granted(org, member, "label-dispatch", active(org.records.labels)).filter(
      ({ kind }) => kind === "dispatch",
    ),

  pages({ id, parentId }: { id?: string; parentId?: string }, { org, member }) {
    const pages = readablePages(org, member);
    if (id) return pages.filter((page) => page.id === id);
    return active(pages).filter(({ parent }) => (parent ?? null) === (parentId ?? null));
  },

  checkJoinCode({ code }: { code: string }, { platform }) {
    const found = findInvite(platform, code);
    return found ? { ...found.invite, orgId: found.org.id } : null;
  },

  /** Whoever uses an invite belongs to the groups that it was given, also somebody who is a member already. */
  subscribeJoinCode({ code }: { code: string }, { person, platform }) {
    const found = findInvite(platform, code);
    if (!found) return { id: null, result: false, error: "Nobody knows this code" };
    const { org, invite } = found;
    const known = org.members.get(person.id);
    if (known && known.status !== "active")
      return { id: null, result: false, error: "Your membership has ended" };
    const member = known ?? enterOrg(platform, org, person);
    for (const { entity, entityId, groupId } of org.links) {
      if (entity === "invite" && entityId === invite.id) member.groups.add(groupId);
    }
    settleChannels(platform, org, [member]);
    return { id: org.id, result: true };
  },
};
