import { useEffect, useRef, useState } from "react";
import type { StateSnapshot, VirtuosoHandle } from "react-virtuoso";
import { placeBefore, tellPlace, useLastingState } from "../../ui/layout/thrownPage";
import { usePlaceHere } from "../../ui/layout/usePlaceHere";

type RosterSearch = {
  /** The named queries of which one is chosen. */
  set: string;
  index: number;
  text?: string;
};
type Place = { search: RosterSearch; scroll?: StateSnapshot };

/** What somebody searches for in a roster. Who comes back from a person's page finds all of it as they left it. */
export function useRosterPlace(initial: RosterSearch) {
  const here = usePlaceHere<Place>(`roster ${initial.set}`);
  const [search, setSearch] = useLastingState(`roster ${initial.set}`, here.found?.search ?? initial);
  const rows = `roster rows ${initial.set}`;
  const [scroll, setScroll] = useState(() => placeBefore<StateSnapshot>(rows) ?? here.found?.scroll);
  const list = useRef<VirtuosoHandle>(null);
  useEffect(() => {
    const tell = () => {
      let place: StateSnapshot | undefined;
      list.current?.getState((now) => {
        place = now;
      });
      return place;
    };
    return tellPlace(rows, tell);
  }, [rows]);
  const change = (next: RosterSearch) => {
    // From further down, only the last of those who are found would be seen.
    list.current?.scrollTo({ top: 0 });
    setSearch(next);
    setScroll(undefined);
  };
  const leave = (left?: StateSnapshot) => here.leave({ search, scroll: left });
  return { search, change, list: { ref: list, place: scroll, onLeave: leave } };
}
