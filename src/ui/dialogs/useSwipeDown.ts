import { type TouchEvent, useRef } from "react";

const swipeDistance = 60;

/** Touch handlers that notice a swipe down, unless it scrolls the content back to its top. */
export function useSwipeDown(onSwipe: () => void) {
  const start = useRef<{ x: number; y: number } | undefined>(undefined);
  return {
    onTouchStart: (event: TouchEvent<HTMLElement>) => {
      const touch = event.changedTouches[0];
      const scroller = (event.target as HTMLElement).closest<HTMLElement>(".MuiDialog-paper, .scroll-area");
      const isAtTop = !scroller || scroller.scrollTop <= 0;
      start.current = touch && isAtTop ? { x: touch.pageX, y: touch.pageY } : undefined;
    },
    onTouchEnd: (event: TouchEvent<HTMLElement>) => {
      const touch = event.changedTouches[0];
      if (!start.current || !touch) return;
      const down = touch.pageY - start.current.y;
      const aside = Math.abs(touch.pageX - start.current.x);
      start.current = undefined;
      if (down > swipeDistance && down > aside) onSwipe();
    },
  };
}
