import { useRef } from "react";
import { useProgress } from "../ProgressContext";

/** Remembers the time of a running step, with what else is known of it, as each second begins: so its end is kept, too. */
export function usePlaceKeeper(step: string, more?: object): (elapsed: number) => void {
  const progress = useProgress();
  const kept = useRef(0);
  return (elapsed) => {
    const second = Math.floor(elapsed / 1000);
    if (second === kept.current) return;
    kept.current = second;
    progress?.savePlace(step, { ...more, elapsed });
  };
}
