import { LRUCache } from "lru-cache";
import { useLayoutEffect, useRef, useState } from "react";
import type { StateSnapshot, VirtuosoHandle } from "react-virtuoso";
import { signedOut } from "../../core/server/sessionEvents";

type RosterSearch = {
  /** The named queries of which one is chosen. */
  set: string;
  index: number;
  text?: string;
};
type Place = { search: RosterSearch; scroll?: StateSnapshot };

const places = new LRUCache<string, Place>({ max: 50 });
signedOut.listen(() => places.clear());

/** Each step forward makes a new entry in the tab's history, and going back leads to the same one. */
const placeInHistory = () => String(window.history.state?.key);

/** What somebody searches for in a roster. Who comes back from a person's page finds all of it as they left it. */
export function useRosterPlace(initial: RosterSearch) {
  const [entry] = useState(placeInHistory);
  const key = `${entry} ${initial.set}`;
  const [{ search, scroll }, setPlace] = useState<Place>(() => places.get(key) ?? { search: initial });
  const list = useRef<VirtuosoHandle>(null);
  const latest = useRef(search);

  useLayoutEffect(
    () => () => {
      places.delete(key);
      // Who only closes a dialog has left no place to which they come back.
      if (placeInHistory() === entry) return;
      list.current?.getState((left) => places.set(key, { search: latest.current, scroll: left }));
    },
    [entry, key],
  );
  const change = (next: RosterSearch) => {
    latest.current = next;
    // From further down, only the last of those who are found would be seen.
    list.current?.scrollTo({ top: 0 });
    setPlace({ search: next });
  };
  return { search, change, list, scroll };
}
