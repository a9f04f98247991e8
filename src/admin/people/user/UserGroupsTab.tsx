/*
 * Gives the membership table the person, a loader and the store that ticks go through.
 */
import { GroupService } from "../../../core/entities/GroupService";
import MembershipTable from "../../../people/profile/MembershipTable";
import { GroupMembershipService } from "../../../people/users/GroupMembershipService";
import { groupMembers } from "../../../people/users/memberships";
import type { AdminTabProps } from "../../frame/AdminTabProps";

/** The org's groups, ticked where a person belongs to them. */
export default function UserGroupsTab({ view }: AdminTabProps) {
  return <MembershipTable userId={view.id} load={loadGroups} memberships={groupMembers} />;
}

/**
 * Both requests run side by side and give a pair: the org's groups, then the person's memberships.
 * A missing group list counts as empty, but if either request fails, the whole load does.
 */
const loadGroups = (userId: string) =>
  Promise.all([
    GroupService.Instance.listFetch({}, { fetchPolicy: "no-cache" }).then(({ data }) => data?.groups ?? []),
    GroupMembershipService.Instance.groupsOf(userId),
  ]);
