import { AppContext } from "./AppContext";
import { GraphClient } from "./GraphClient";
import { graphql, type ResultOf } from "./graphql";
import { Refusal } from "./Refusal";
import { noOrg, SessionService } from "./SessionService";
import { type MembershipChange, membershipChanged } from "./sessionEvents";

const membership = graphql(`
  query membership($org: Uuid!, $userId: Uuid!) {
    orgs {
      id
      role
    }
    groups: groupsByUserId(org: $org, id: $userId) {
      id
    }
  }
`);

type WithId = { id?: string | null };

const idsOf = (records: readonly WithId[]): string =>
  records
    .map(({ id }) => id)
    .sort()
    .join();

/** Whether the server still names the orgs, the groups and the role that are known here. */
function isKnown({ orgs, groups }: ResultOf<typeof membership>): boolean {
  const session = SessionService.Instance;
  const isSame = (known: readonly WithId[], named: readonly WithId[] | null) =>
    idsOf(known) === idsOf(named ?? []);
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

/** Asks whether what is known of the membership still holds, and follows what has changed. */
export async function checkMembership(): Promise<void> {
  const { Instance: client } = GraphClient;
  const variables = { org: client.org, userId: AppContext.userId };
  const answer = client.query({ query: membership, variables, fetchPolicy: "no-cache" });
  const isSame = await answer.then(
    ({ data }) => isKnown(data),
    (failure) => {
      // Whoever has been let out isn't told anything any more.
      if (failure instanceof Refusal) return false;
      throw failure;
    },
  );
  if (!isSame) await followMembership();
}

/**
 * Reads where the person belongs by now, and tells of what changed. Answers whether they have come into another org or
 * group.
 */
export async function followMembership(): Promise<boolean> {
  const change = await renewMembership();
  if (!change.ended && !change.joined && !change.hasNewGroups) return false;
  // What is on the screen may be open no more, and more may be.
  GraphClient.Instance.refresh();
  membershipChanged.send(change);
  return Boolean(change.joined || change.hasNewGroups);
}
