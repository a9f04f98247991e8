import { useCallback, useEffect, useState } from "react";
import type { Latest } from "./useLatest";

/** Each begins with the answer before it. */
const pauses = [1000, 2000, 2000];

/**
 * For a list to which something was just added: reads it now and three times more. Mostly a new record is there at once,
 * but some servers take up to five seconds until they list it.
 */
export function useLookAgain({ loading, retry }: Pick<Latest<unknown>, "loading" | "retry">): () => void {
  const [looks, setLooks] = useState(pauses.length);
  const pause = loading ? undefined : pauses[looks];
  useEffect(() => {
    if (pause === undefined) return;
    const timer = setTimeout(() => {
      setLooks(looks + 1);
      retry();
    }, pause);
    return () => clearTimeout(timer);
  }, [pause, looks, retry]);
  return useCallback(() => {
    setLooks(0);
    retry();
  }, [retry]);
}
