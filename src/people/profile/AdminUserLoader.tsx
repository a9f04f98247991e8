import type { ReactNode } from "react";
import { NotThere } from "../../core/support/state/NotThere";
import { useLatest } from "../../core/support/state/useLatest";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import { AdminUserService } from "../users/AdminUserService";
import type { UserRecord } from "../users/UserRecord";

type AdminUserLoaderProps = { userId: string; children: (user: UserRecord) => ReactNode };

/** Draws a user as admins see them. */
export default function AdminUserLoader({ userId, children }: AdminUserLoaderProps) {
  const user = useLatest(() => loadAdminUser(userId), [userId]);
  return <WhenLoaded of={user}>{children}</WhenLoaded>;
}

async function loadAdminUser(id: string): Promise<UserRecord> {
  const { data } = await AdminUserService.Instance.getUser(id);
  const user = data?.users?.entries?.[0];
  if (!user) throw new NotThere(`There is no user ${id}`);
  return { ...user, id } as UserRecord;
}
