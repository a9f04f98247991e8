import { AppContext } from "./AppContext";
import { GraphClient } from "./GraphClient";
import type { OrgStatusReply } from "./orgStatusDocument";
import { noOrg, SessionService } from "./SessionService";
import { type MembershipChange, membershipChanged } from "./sessionEvents";

type WithId = { id?: string | null };

const idsOf = (records: readonly WithId[]): string =>
  records
    .map(({ id }) => id)
    .sort()
    .join();

/** Whether the server still names the orgs, the groups and the role that are known here. */
function isKnown({ orgs, groups }: Partial<OrgStatusReply>): boolean {
  const session = SessionService.Instance;
  const isSame = (known: readonly WithId[], named?: readonly WithId[] | null) =>
    !named || idsOf(known) === idsOf(named);
  const role = orgs?.find(({ id }) => id === AppContext.orgId)?.role || AppContext.role;
  return (
    isSame(session.getOrgList(), orgs) && isSame(session.getGroups(), groups) && role === AppContext.role
  );
}

/**
 * Reads the person's orgs, groups and rights anew, opens another org where theirs is gone, and answers what is
 * different.
 */
export async function renewMembership(): Promise<MembershipChange> {
  const session = SessionService.Instance;
  const { orgId, orgTitle } = AppContext;
  const orgs = idsOf(session.getOrgList());
  const groups = idsOf(session.getGroups());
  await session.reloadOrgs();
  const isMember = session.getOrgList().some(({ id }) => id === orgId);
  const { id: next } = session.orgToOpen();
  if (isMember) await session.renewOrg();
  else if (next !== orgId) await session.loadOrg({ id: next });
  // Whoever has gone to another org meanwhile has other groups there, not new ones.
  const isHere = AppContext.orgId === orgId;
  return {
    ended: isMember || orgId === noOrg || isHere ? undefined : orgTitle,
    joined: session.getOrgList().find(({ id }) => !orgs.includes(String(id)))?.name ?? undefined,
    hasNewGroups: isMember && isHere && groups !== idsOf(session.getGroups()),
  };
}

/**
 * Follows what the server says, or refuses to say, of where the person belongs by now, and tells of what changed.
 * Answers whether they have come into another org or group.
 */
export async function followMembership(status?: Partial<OrgStatusReply>): Promise<boolean> {
  if (status && isKnown(status)) return false;
  const change = await renewMembership();
  if (!change.ended && !change.joined && !change.hasNewGroups) return false;
  // What is on the screen may be open no more, and more may be.
  GraphClient.Instance.refresh();
  membershipChanged.send(change);
  return Boolean(change.joined || change.hasNewGroups);
}
