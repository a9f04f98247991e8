import type { ReactNode } from "react";
import { NotThere } from "../../core/support/NotThere";
import { useHandOver } from "../../core/support/useHandOver";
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
export default function AdminUserLoader({ userId, onLoad, onError, children }: AdminUserLoaderProps) {
  useHandOver(() => loadAdminUser(userId), [userId], onLoad, onError);
  return children;
}

async function loadAdminUser(id: string): Promise<UserRecord> {
  const { data } = await AdminUserService.Instance.getUser(id);
  const user = data?.users?.entries?.[0];
  if (!user) throw new NotThere(`There is no user ${id}`);
  return { ...user, id } as UserRecord;
}
