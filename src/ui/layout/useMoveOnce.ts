import { useCallback, useEffect, useRef } from "react";
import { useLocation } from "react-router";
import { historyEntry } from "../../core/support/platform/historyEntry";

/**
 * Moves through the history from the place that is shown. Who has left it already moves no further: by a second press,
 * or by a link that closes what it stands in.
 */
export function useMoveOnce(): (move: () => void) => void {
  const { key } = useLocation();
  const place = useRef<string | undefined>(key);
  useEffect(() => {
    place.current = key;
  }, [key]);
  return useCallback((move) => {
    const from = historyEntry();
    if (place.current !== from) return;
    // The browser goes back a moment later.
    place.current = undefined;
    move();
    // A step forward is made already. Whoever steps back before an old phone shows the next screen is here again.
    if (historyEntry() !== from) place.current = from;
  }, []);
}
