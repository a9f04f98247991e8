import type { ReactNode } from "react";
import { useLatest } from "../../core/support/useLatest";
import WhenLoaded from "../../ui/components/WhenLoaded";
import type { UserRecord } from "./UserRecord";
import { UserService } from "./UserService";

type UserSearchLoaderProps = { query?: string; children: (users: readonly UserRecord[]) => ReactNode };

const limit = 100;

/** Draws the first users whom a query text selects; the cache may know them. */
export default function UserSearchLoader({ query, children }: UserSearchLoaderProps) {
  const users = useLatest(() => (query ? search(query) : []), [query]);
  return <WhenLoaded of={users}>{children}</WhenLoaded>;
}

async function search(query: string): Promise<readonly UserRecord[]> {
  const { data } = await UserService.Instance.userQuery(query, limit);
  return (data?.users?.entries ?? []) as UserRecord[];
}
