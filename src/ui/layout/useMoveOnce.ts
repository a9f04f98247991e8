import { useEffect, useRef } from "react";
import { useLocation } from "react-router";

/** Moves through the history. Two presses can come before the first is heard: the second one moves no further. */
export function useMoveOnce(): (move: () => void) => void {
  const { key } = useLocation();
  const isMoving = useRef(false);
  // biome-ignore lint/correctness/useExhaustiveDependencies: heard when the place has changed
  useEffect(() => {
    isMoving.current = false;
  }, [key]);
  return (move) => {
    if (isMoving.current) return;
    isMoving.current = true;
    move();
  };
}
