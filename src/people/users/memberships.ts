import { PendingValues } from "../../core/saving/PendingValues";
import { tellUnsaved } from "../../ui/notices/tellUnsaved";
import { GroupMembershipService } from "./GroupMembershipService";
import { UserLabelService } from "./UserLabelService";

type MembershipIds = readonly [userId: string, recordId: string];
type Send = (...ids: MembershipIds) => Promise<unknown>;

/** Who belongs to the records of a kind, where that is decided person by person. */
export type Memberships = PendingValues<boolean, MembershipIds>;

type MembershipKind = {
  /** How it is now. */
  isMember: (...ids: MembershipIds) => Promise<boolean>;
  /** Like `remove`, it rejects what the server refuses. */
  add: Send;
  remove: Send;
  isOneAtATime?: boolean;
};

export function memberships(
  name: string,
  { isMember, add, remove, isOneAtATime }: MembershipKind,
): Memberships {
  return new PendingValues({
    name,
    isOneAtATime,
    read: (ids) => isMember(...ids),
    write: (ids, belongs) => (belongs ? add : remove)(...ids),
    tell: tellUnsaved,
  });
}

export const groupMembers = memberships("groups", {
  isMember: async (userId, groupId) =>
    (await GroupMembershipService.Instance.groupsOf(userId)).includes(groupId),
  add: (userId, groupId) => GroupMembershipService.Instance.addGroupUser(userId, groupId),
  remove: (userId, groupId) => GroupMembershipService.Instance.removeGroupUser(userId, groupId),
});

export const labeledPeople = memberships("labels", {
  isMember: async (userId, labelId) => (await UserLabelService.Instance.labelsOf(userId)).includes(labelId),
  add: (userId, labelId) => UserLabelService.Instance.addLabelUser(userId, labelId),
  remove: (userId, labelId) => UserLabelService.Instance.removeLabelUser(userId, labelId),
});
