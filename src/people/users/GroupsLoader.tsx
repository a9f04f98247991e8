import type { ReactNode } from "react";
import { AppContext } from "../../core/server/AppContext";
import { GroupsByUserService } from "../../core/server/GroupsByUserService";
import { useLatest } from "../../core/support/useLatest";
import WhenLoaded from "../../ui/components/WhenLoaded";
import type { UserGroup } from "./UserGroup";

type GroupsLoaderProps = { children: (groups: readonly UserGroup[]) => ReactNode };

/** Draws the groups of the signed-in person. */
export default function GroupsLoader({ children }: GroupsLoaderProps) {
  const groups = useLatest(async () => {
    const { data } = await GroupsByUserService.Instance.groupsByUser(AppContext.userId);
    return data?.groupsByUserId ?? [];
  }, []);
  return <WhenLoaded of={groups}>{children}</WhenLoaded>;
}
