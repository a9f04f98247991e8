import { GroupService } from "../../../core/entities/GroupService";
import MembershipTable, { type Memberships } from "../../../people/profile/MembershipTable";
import { GroupMembershipService } from "../../../people/users/GroupMembershipService";
import type { AdminTabProps } from "../../frame/AdminTabProps";

/** The org's groups, ticked where a person belongs to them. */
export default function UserGroupsTab({ view }: AdminTabProps) {
  return (
    <MembershipTable
      userId={view.id}
      load={loadGroups}
      add={(userId, groupId) => GroupMembershipService.Instance.addGroupUser(userId, groupId)}
      remove={(userId, groupId) => GroupMembershipService.Instance.removeGroupUser(userId, groupId)}
    />
  );
}

async function loadGroups(userId: string): Promise<Memberships> {
  const [groups, held] = await Promise.all([
    GroupService.Instance.listFetch({}, { fetchPolicy: "no-cache" }),
    GroupMembershipService.Instance.groupsByUser(userId).refetch(),
  ]);
  return {
    all: groups.data?.groups ?? [],
    held: new Set((held.data?.groupUsers ?? []).map(({ groupId }) => groupId)),
  };
}
