import { LRUCache } from "lru-cache";
import { useEffect, useLayoutEffect, useMemo, useState } from "react";
import { useLocation } from "react-router";
import { AppContext } from "../../core/server/AppContext";
import { signedOut } from "../../core/server/sessionEvents";
import { historyEntry } from "../../core/support/platform/historyEntry";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import { placeBefore, tellPlace } from "./thrownPage";

/** Each also holds what is needed to show it at once, as the dispatches of a stream. */
const places = new LRUCache<string, NonNullable<unknown>>({ max: 50 });
signedOut.listen(() => places.clear());

/**
 * Where somebody is on the screen now, as how far they have scrolled or whom they search for. Who goes elsewhere and
 * back through the tab's history gets it as `found`. `name` tells apart what stands on one screen.
 */
export function usePlaceHere<Place extends NonNullable<unknown>>(name: string) {
  const { key } = useLocation();
  // biome-ignore lint/correctness/useExhaustiveDependencies: it follows to the next entry by itself
  const here = useMemo(() => placeAt<Place>(key, name), [name]);
  useLayoutEffect(() => here.follow(key), [here, key]);
  return here;
}

/**
 * Where somebody was, as `useToldPlace` told it when they left: for another screen from which they came back, or for
 * another app while the phone threw the page away.
 */
export function useFoundPlace<Place extends NonNullable<unknown>>(name: string): Place | undefined {
  const { key } = useLocation();
  const [found] = useState(() => placeBefore<Place>(name) ?? placeAt<Place>(key, name).found);
  return found;
}

/** Tells `useFoundPlace` where somebody is, as plain data. */
export function useToldPlace<Place extends NonNullable<unknown>>(
  name: string,
  tell: () => Place | undefined,
) {
  const here = usePlaceHere<Place>(name);
  const now = useStableCallback(tell);
  useLayoutEffect(() => () => here.leave(now()), [here, now]);
  useEffect(() => tellPlace(name, now), [name, now]);
}

function placeAt<Place extends NonNullable<unknown>>(entry: string, name: string) {
  const { orgId } = AppContext;
  const key = () => `${orgId} ${entry} ${name}`;
  const keep = (place: Place | undefined) => void places.set(key(), place);
  return {
    get found() {
      return places.get(key()) as Place | undefined;
    },
    keep,
    /** For what goes from the screen. Who only closes a dialog has left no place to which they come back. */
    leave: (place: Place | undefined) => keep(historyEntry() === entry ? undefined : place),
    /** A screen stays when its own tab is pressed once more, or something opens on it that has an address. */
    follow(next: string) {
      const place = this.found;
      entry = next;
      keep(place);
    },
  };
}
