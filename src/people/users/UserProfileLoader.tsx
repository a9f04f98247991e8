import type { ReactNode } from "react";
import { useGivenList } from "../../core/entities/useGivenList";
import { GroupsByUserService } from "../../core/server/GroupsByUserService";
import { useLatest } from "../../core/support/state/useLatest";
import { loadUser } from "./loadUser";
import type { UserGroup } from "./UserGroup";
import type { UserRecord } from "./UserRecord";

type UserProfileLoaderProps = {
  id?: string | null;
  /** When given, the user's groups are read too. */
  onGroups?: (groups: UserGroup[]) => void;
  children: (user?: UserRecord) => ReactNode;
};

/** Draws something about one user, at first without knowing them. */
export default function UserProfileLoader({ id, onGroups, children }: UserProfileLoaderProps) {
  const { data: user } = useLatest<UserRecord | undefined>(
    (showKnown) => (id ? loadUser(id, showKnown) : undefined),
    [id],
  );
  const groupsOf = onGroups && id;
  const { data: groups } = useLatest(() => (groupsOf ? loadGroups(groupsOf) : undefined), [groupsOf]);
  useGivenList(groups, onGroups);
  return children(user);
}

async function loadGroups(userId: string): Promise<UserGroup[]> {
  const { data } = await GroupsByUserService.Instance.groupsByUser(userId);
  return data?.groupsByUserId ?? [];
}
