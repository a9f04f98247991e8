import { type ReactNode, useEffect, useState } from "react";
import { useStableCallback } from "../../ui/forms/useStableCallback";
import type { UserRecord } from "./UserRecord";
import { UserService } from "./UserService";

export type UserSearchLoaderProps = {
  query?: string | null;
  result: (entries: UserRecord[], hasNextPage: boolean) => void;
  children?: ReactNode;
};

const limit = 100;

/** Hands over the first users whom a query text selects, and whether there are more. */
export default function UserSearchLoader({ query, children, ...props }: UserSearchLoaderProps) {
  const [users] = useState(() => new UserService());
  const result = useStableCallback(props.result);

  useEffect(() => {
    if (!query) return;
    let isLatest = true;
    users.userQuery(query, limit).then(
      ({ data }) => {
        if (!isLatest) return;
        result((data?.users?.entries ?? []) as UserRecord[], data?.users?.pageInfo?.hasNextPage ?? false);
      },
      () => console.error("there was an error loading users"),
    );
    return () => {
      isLatest = false;
    };
  }, [users, query, result]);

  return children;
}

UserSearchLoader.limit = limit;
