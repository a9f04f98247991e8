import { type TouchEvent, useRef } from "react";

type Direction = "up" | "down" | "left" | "right";

const distance = 60;

/** Touch handlers that tell a swipe by its direction. */
export function useSwipe(swipes: Partial<Record<Direction, () => void>>) {
  const start = useRef<{ x: number; y: number }>(undefined);
  return {
    onTouchStart: ({ changedTouches, currentTarget, target }: TouchEvent) => {
      const touch = changedTouches[0];
      // React also hands over the touches in dialogs that were opened from here.
      const isHere = currentTarget.contains(target as Node);
      start.current = touch && isHere ? { x: touch.pageX, y: touch.pageY } : undefined;
    },
    onTouchEnd: ({ changedTouches }: TouchEvent) => {
      const touch = changedTouches[0];
      if (!start.current || !touch) return;
      const across = touch.pageX - start.current.x;
      const along = touch.pageY - start.current.y;
      if (Math.max(Math.abs(across), Math.abs(along)) < distance) return;
      if (Math.abs(across) > Math.abs(along)) swipes[across > 0 ? "right" : "left"]?.();
      else swipes[along > 0 ? "down" : "up"]?.();
    },
  };
}
