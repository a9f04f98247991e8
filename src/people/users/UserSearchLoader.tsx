import type { ReactNode } from "react";
import { useLatest } from "../../core/support/state/useLatest";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import type { UserRecord } from "./UserRecord";
import { UserService } from "./UserService";

type UserSearchLoaderProps = {
  query?: string;
  children: (users: readonly UserRecord[], hasNextPage: boolean) => ReactNode;
};

const limit = 100;

/** Draws the first users whom a query text selects; the cache may know them. */
export default function UserSearchLoader({ query, children }: UserSearchLoaderProps) {
  const found = useLatest(() => (query ? search(query) : undefined), [query]);
  return (
    <WhenLoaded of={found}>{(page) => children(page?.users ?? [], page?.hasNextPage ?? false)}</WhenLoaded>
  );
}

async function search(query: string) {
  const { data } = await UserService.Instance.userQuery(query, limit);
  const { entries, pageInfo } = data?.users ?? {};
  return { users: (entries ?? []) as UserRecord[], hasNextPage: Boolean(pageInfo?.hasNextPage) };
}
