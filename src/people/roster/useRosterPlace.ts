import { useRef, useState } from "react";
import type { StateSnapshot, VirtuosoHandle } from "react-virtuoso";
import { useFoundPlace, useToldPlace } from "../../ui/layout/usePlaceHere";

type RosterSearch = {
  /** The named queries of which one is chosen. */
  set: string;
  index: number;
  text?: string;
};
type Place = { search: RosterSearch; rows?: StateSnapshot };

/** What somebody searches for in a roster. Who comes back from a person's page finds all of it as they left it. */
export function useRosterPlace(initial: RosterSearch) {
  const name = `roster ${initial.set}`;
  const [{ search, rows }, setPlace] = useState(useFoundPlace<Place>(name) ?? { search: initial });
  const list = useRef<VirtuosoHandle>(null);
  useToldPlace(name, () => ({ search, rows: rowsOf(list.current) }));
  const change = (next: RosterSearch) => {
    // From further down, only the last of those who are found would be seen.
    list.current?.scrollTo({ top: 0 });
    setPlace({ search: next });
  };
  return { search, change, list: { ref: list, place: rows } };
}

/** Where a list stands, unless that is its top. */
export function rowsOf(list: VirtuosoHandle | null): StateSnapshot | undefined {
  let rows: StateSnapshot | undefined;
  list?.getState((now) => {
    if (now.scrollTop > 0) rows = now;
  });
  return rows;
}
