import { type ReactNode, useEffect } from "react";
import { useStableCallback } from "../../ui/forms/useStableCallback";
import { GroupsByUserService } from "./GroupsByUserService";
import { loadUser } from "./loadUser";
import type { UserGroup } from "./UserGroup";
import type { UserRecord } from "./UserRecord";

export type UserProfileLoaderProps = {
  id?: string | null;
  onLoad?: (user: UserRecord) => void;
  onError?: () => void;
  /** When given, the user's groups are read too. */
  onGroups?: (groups: UserGroup[]) => void;
  children?: ReactNode;
};

/** Hands over one user. */
export default function UserProfileLoader(props: UserProfileLoaderProps) {
  const { id, children } = props;
  const onLoad = useStableCallback(props.onLoad);
  const onError = useStableCallback(props.onError);
  const onGroups = useStableCallback(props.onGroups);
  const withGroups = Boolean(props.onGroups);

  useEffect(() => {
    if (!id) return;
    let isCurrent = true;
    if (withGroups) {
      GroupsByUserService.Instance.groupsByUser(id).then(
        ({ data }) => isCurrent && onGroups(data?.groupsByUserId ?? []),
        () => {},
      );
    }
    loadUser(id).then(
      (user) => isCurrent && onLoad(user),
      () => isCurrent && onError(),
    );
    return () => {
      isCurrent = false;
    };
  }, [id, withGroups, onLoad, onError, onGroups]);

  return children;
}
