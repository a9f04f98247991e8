import { useCallback, useRef } from "react";
import { useProgress } from "../ProgressContext";

/** Remembers the time of a running step as each second begins, so that its end is kept, too. */
export function usePlaceKeeper(step: string): (elapsed: number) => void {
  const progress = useProgress();
  const kept = useRef(0);
  return useCallback(
    (elapsed: number) => {
      const second = Math.floor(elapsed / 1000);
      if (second === kept.current) return;
      kept.current = second;
      progress?.savePlace(step, { elapsed });
    },
    [progress, step],
  );
}
