import { useSyncExternalStore } from "react";
import type { Latest } from "../../core/support/state/useLatest";
import type { PeopleList, PeopleQuery } from "./PeopleList";
import { PeopleStore } from "./PeopleStore";
import type { UserRecord } from "./UserRecord";

/** The people whom a query selects, as they arrive, and again after changes. */
export function usePeople(
  question: PeopleQuery,
): Latest<readonly UserRecord[]> & { reload: () => void; remove: PeopleList["remove"] } {
  const list = PeopleStore.list(question);
  const { users, isLoading, isComplete, error } = useSyncExternalStore(list.subscribe, () => list.state);
  return {
    data: isComplete || users.length > 0 ? users : undefined,
    error,
    loading: isLoading,
    isComplete,
    retry: list.retry,
    reload: list.expire,
    remove: list.remove,
  };
}
