import { useCallback, useState } from "react";
import type { StateSnapshot } from "react-virtuoso";
import { AppContext } from "../../core/server/AppContext";
import { signedOut } from "../../core/server/sessionEvents";
import { Log } from "../../core/support/Log";

/** Where an admin is on a page of the console, so that coming back finds it as it was left. */
export type PagePlace = {
  search?: string;
  selected?: string;
  tab?: string;
  /** The open entries of a tree. */
  open?: readonly string[];
  scroll?: StateSnapshot;
};

const places = new Map<string, PagePlace>();
const storedPlaces = "console-places";

signedOut.listen(() => places.clear());

// A reload begins where the tab was, too. Some browsers keep this storage to themselves: then it begins anew.
try {
  for (const [page, place] of JSON.parse(sessionStorage.getItem(storedPlaces) ?? "[]"))
    places.set(page, place);
  window.addEventListener("pagehide", () => {
    const lasting = [...places].map(([page, { scroll: _, ...place }]) => [page, place]);
    sessionStorage.setItem(storedPlaces, JSON.stringify(lasting));
  });
} catch (failure) {
  Log.info(`Places of the console: ${Log.text(failure)}`);
}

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
