import type { ReactNode } from "react";
import { GroupsByUserService } from "../../core/server/GroupsByUserService";
import { useHandOver } from "../../core/support/useHandOver";
import { loadUser } from "./loadUser";
import type { UserGroup } from "./UserGroup";
import type { UserRecord } from "./UserRecord";

type UserProfileLoaderProps = {
  id?: string | null;
  onLoad?: (user: UserRecord) => void;
  onError?: () => void;
  /** When given, the user's groups are read too. */
  onGroups?: (groups: UserGroup[]) => void;
  children?: ReactNode;
};

/** Hands over one user. */
export default function UserProfileLoader(props: UserProfileLoaderProps) {
  const { id, onLoad, onError, onGroups, children } = props;
  const withGroups = Boolean(onGroups);
  useHandOver(
    () => (id && withGroups ? GroupsByUserService.Instance.groupsByUser(id) : undefined),
    [id, withGroups],
    ({ data }) => onGroups?.(data?.groupsByUserId ?? []),
  );
  useHandOver(() => (id ? loadUser(id) : undefined), [id], onLoad, onError);
  return children;
}
