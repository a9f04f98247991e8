import type { ReactNode } from "react";
import { GroupService } from "../../core/entities/GroupService";
import { AppContext } from "../../core/server/AppContext";
import { GroupsByUserService } from "../../core/server/GroupsByUserService";
import { useHandOver } from "../../core/support/useHandOver";
import type { UserGroup } from "./UserGroup";

/** Admins get no more of a group than its name, id, status and handle. */
export type ListedGroup = Partial<UserGroup>;

export type GroupsLoaderProps = {
  /** All groups of the org; otherwise those of the signed-in person. */
  admin?: boolean;
  onResult: (groups: ListedGroup[]) => void;
  children?: ReactNode;
};

/** Hands over groups, once. A failure hands over nothing. */
export default function GroupsLoader({ admin = false, onResult, children }: GroupsLoaderProps) {
  useHandOver(() => readGroups(admin), [admin], onResult);
  return children;
}

async function readGroups(admin: boolean): Promise<ListedGroup[]> {
  if (admin) return (await GroupService.Instance.listFetch()).data?.groups ?? [];
  const { data } = await GroupsByUserService.Instance.groupsByUser(AppContext.userId);
  return data?.groupsByUserId ?? [];
}
