import { useEffect, useState } from "react";
import { useStableCallback } from "../../../core/support/state/useStableCallback";
import { steadyTimeout } from "../../../core/support/timing/steadyTimeout";

/** Milliseconds in which the finished ring is seen before the next one comes. */
const moment = 500;

/** Goes on a moment after the last set, once. */
export function useMovingOn(moveOn: () => void): [isWaiting: boolean, finish: () => void] {
  const [isWaiting, setWaiting] = useState(false);
  const go = useStableCallback(moveOn);
  useEffect(() => {
    if (!isWaiting) return;
    return steadyTimeout(() => {
      setWaiting(false);
      go();
    }, moment);
  }, [isWaiting, go]);
  return [isWaiting, () => setWaiting(true)];
}
