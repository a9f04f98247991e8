import { useCallback, useRef } from "react";
import { useProgress } from "../ProgressContext";

/** Milliseconds that a reload may take from somebody who meditates. */
const keepEvery = 1000;

/** Remembers the time of a running step, once a second. */
export function usePlaceKeeper(step: string): (elapsed: number) => void {
  const progress = useProgress();
  const kept = useRef(0);
  return useCallback(
    (elapsed: number) => {
      if (Math.abs(elapsed - kept.current) < keepEvery) return;
      kept.current = elapsed;
      progress?.savePlace(step, { elapsed });
    },
    [progress, step],
  );
}
