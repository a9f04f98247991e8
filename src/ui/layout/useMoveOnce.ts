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
    if (place.current !== historyEntry()) return;
    // The browser goes back a moment later.
    place.current = undefined;
    move();
  }, []);
}
