import { type ReactNode, useEffect } from "react";
import { useStableCallback } from "../../ui/forms/useStableCallback";
import { AdminUserService } from "../users/AdminUserService";
import type { UserRecord } from "../users/UserRecord";

export type AdminUserLoaderProps = {
  userId: string;
  onLoad: (user: UserRecord) => void;
  /** Also for a user whom the server doesn't find. */
  onError: () => void;
  children?: ReactNode;
};

/** Hands over a user as admins see them. */
export default function AdminUserLoader({ userId, children, ...props }: AdminUserLoaderProps) {
  const onLoad = useStableCallback(props.onLoad);
  const onError = useStableCallback(props.onError);

  useEffect(() => {
    let isCurrent = true;
    AdminUserService.Instance.getUser(userId).then(
      ({ data }) => {
        if (!isCurrent) return;
        const user = data?.users?.entries?.[0];
        if (user) onLoad({ ...user, id: userId } as UserRecord);
        else onError();
      },
      () => isCurrent && onError(),
    );
    return () => {
      isCurrent = false;
    };
  }, [userId, onLoad, onError]);

  return children;
}
