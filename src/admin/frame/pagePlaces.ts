import { useCallback, useState } from "react";
import type { StateSnapshot } from "react-virtuoso";
import { AppContext } from "../../core/server/AppContext";
import { signedOut } from "../../core/server/sessionEvents";
import { TabMap } from "../../core/support/storage/TabMap";

/** Where an admin is on a page of the console, so that coming back finds it as it was left. */
export type PagePlace = {
  search?: string;
  selected?: string;
  tab?: string;
  /** The open entries of a tree. */
  open?: readonly string[];
  scroll?: StateSnapshot;
};

const places = new TabMap<PagePlace>("console-places");
signedOut.listen(() => places.clear());
// A page that is loaded anew has other heights.
for (const [page, { scroll: _, ...place }] of places) places.set(page, place);

const keyOf = (page: string) => `${AppContext.orgId}/${page}`;

/** Has a page begin with this record when it opens next. */
export function beginWith(page: string, selected: string) {
  places.set(keyOf(page), { selected, tab: "edit" });
}

/** A page can remember more than most do: `usePagePlace<{ month?: string }>("plan")`. */
export function usePagePlace<More extends object = object>(page: string) {
  type Place = PagePlace & Partial<More>;
  const key = keyOf(page);
  const [place, setPlace] = useState<Place>(() => (places.get(key) ?? {}) as Place);
  const moveTo = useCallback(
    (change: Place) => {
      places.set(key, { ...places.get(key), ...change });
      // Scrolling alone changes nothing that is drawn.
      if (!("scroll" in change)) setPlace(places.get(key) as Place);
    },
    [key],
  );
  return [place, moveTo] as const;
}
