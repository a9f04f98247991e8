import { useSyncExternalStore } from "react";
import type { PeopleQuery, PeopleState } from "./PeopleList";
import { PeopleStore } from "./PeopleStore";

/** The people whom a query selects, as they arrive, and again after changes. */
export function usePeople(question: PeopleQuery): PeopleState & { retry: () => void; reload: () => void } {
  const list = PeopleStore.list(question);
  const state = useSyncExternalStore(list.subscribe, () => list.state);
  return { ...state, retry: list.retry, reload: list.expire };
}
