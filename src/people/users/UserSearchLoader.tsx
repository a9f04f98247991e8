import { type ReactNode, useState } from "react";
import { useHandOver } from "../../core/support/useHandOver";
import type { UserRecord } from "./UserRecord";
import { UserService } from "./UserService";

type UserSearchLoaderProps = {
  query?: string | null;
  result: (entries: UserRecord[], hasNextPage: boolean) => void;
  children?: ReactNode;
};

const limit = 100;

/** Hands over the first users whom a query text selects, and whether there are more. */
export default function UserSearchLoader({ query, result, children }: UserSearchLoaderProps) {
  const [users] = useState(() => new UserService());
  useHandOver(
    () => (query ? users.userQuery(query, limit) : undefined),
    [users, query],
    ({ data }) =>
      result((data?.users?.entries ?? []) as UserRecord[], data?.users?.pageInfo?.hasNextPage ?? false),
    () => console.error("there was an error loading users"),
  );
  return children;
}
