import { PendingValues } from "../../core/saving/PendingValues";
import type { Visit } from "../../core/server/Visit";
import { tellUnsaved } from "../../ui/notices/tellUnsaved";
import { GroupMembershipService } from "./GroupMembershipService";
import { UserLabelService } from "./UserLabelService";

type MembershipIds = readonly [userId: string, recordId: string];
type Ask<Answer> = (userId: string, recordId: string, visit: Visit) => Promise<Answer>;

/** Who belongs to the records of a kind, where that is decided person by person. */
export type Memberships = PendingValues<boolean, MembershipIds>;

type MembershipKind = {
  /** How it is now. */
  isMember: Ask<boolean>;
  /** Like `remove`, it rejects what the server refuses. */
  add: Ask<unknown>;
  remove: Ask<unknown>;
  isOneAtATime?: boolean;
};

export function memberships(
  name: string,
  { isMember, add, remove, isOneAtATime }: MembershipKind,
): Memberships {
  return new PendingValues({
    name,
    isOneAtATime,
    read: (ids, visit) => isMember(...ids, visit),
    write: (ids, belongs, _now, visit) => (belongs ? add : remove)(...ids, visit),
    tell: tellUnsaved,
  });
}

export const groupMembers = memberships("groups", {
  isMember: async (userId, groupId, visit) =>
    (await visit.of(GroupMembershipService.Instance).groupsOf(userId)).includes(groupId),
  add: (userId, groupId, visit) => visit.of(GroupMembershipService.Instance).addGroupUser(userId, groupId),
  remove: (userId, groupId, visit) =>
    visit.of(GroupMembershipService.Instance).removeGroupUser(userId, groupId),
});

export const labeledPeople = memberships("labels", {
  isMember: async (userId, labelId, visit) =>
    (await visit.of(UserLabelService.Instance).labelsOf(userId)).includes(labelId),
  add: (userId, labelId, visit) => visit.of(UserLabelService.Instance).addLabelUser(userId, labelId),
  remove: (userId, labelId, visit) => visit.of(UserLabelService.Instance).removeLabelUser(userId, labelId),
});
