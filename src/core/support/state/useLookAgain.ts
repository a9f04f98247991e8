import { useCallback, useEffect, useState } from "react";
import { listingPauses } from "../timing/lateLists";
import type { Latest } from "./useLatest";

/** For a list to which something was just added: reads it now and three times more. */
export function useLookAgain({ loading, retry }: Pick<Latest<unknown>, "loading" | "retry">): () => void {
  const [looks, setLooks] = useState(listingPauses.length);
  const pause = loading ? undefined : listingPauses[looks];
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
