import { useEffect, useState } from "react";
import type { UserConnection } from "../users/UserConnection";
import { readUsers } from "../users/UserQueryLoader";
import type { UserRecord } from "../users/UserRecord";

/** Large enough to have a big org together soon, small enough not to hold up the screen. */
const furtherPage = 1000;

/** The answer to a roster's question. `set` names the query set that the question belongs to. */
export type RosterPage = { set: string; query: string; connection?: UserConnection };

/**
 * All users of a roster. Its text filter looks at what is loaded, so the pages behind the first one follow by
 * themselves, unless `firstPageOnly`. Rows on screen stay while the same question is answered anew.
 */
export function useRosterUsers(first: RosterPage | undefined, admin?: boolean, firstPageOnly?: boolean) {
  const [shown, setShown] = useState<{ set: string; query: string; users: UserRecord[] }>();

  // biome-ignore lint/correctness/useExhaustiveDependencies: each first page starts the list over
  useEffect(() => {
    if (!first) return;
    let isCurrent = true;
    const { set, query, connection } = first;
    const isRefresh = shown?.set === set && shown.query === query;
    const show = (users: UserRecord[]) => isCurrent && setShown({ set, query, users });

    (async () => {
      let users = connection?.entries ?? [];
      let page = connection?.pageInfo;
      while (isCurrent && page?.hasNextPage && !firstPageOnly) {
        if (!isRefresh) show(users);
        const next = await readUsers(query, furtherPage, admin, page.endCursor);
        users = [...users, ...(next?.entries ?? [])];
        page = next?.pageInfo;
      }
      show(users);
    })().catch(() => {});
    return () => {
      isCurrent = false;
    };
  }, [first]);

  return shown;
}
