import { type RefObject, type TouchEvent, useRef } from "react";
import { Platform } from "../../core/support/platform/Platform";

const shortestPull = 5;
const longestShift = 50;

/** Pulling the list down from its top reads it again; the list follows the finger a little. */
export function usePullToRefresh(pane: RefObject<HTMLElement | null>, refresh: () => void) {
  const start = useRef<number>(undefined);
  const distance = useRef(0);
  const isAtTop = () => !pane.current?.querySelector("[data-virtuoso-scroller]")?.scrollTop;
  const shift = (pixels: number) => {
    // iOS moves the list by itself.
    if (!Platform.isIOS && pane.current) {
      pane.current.style.transform = pixels > 0 ? `translateY(${pixels}px)` : "";
    }
  };
  const letGo = () => {
    start.current = undefined;
    shift(0);
  };
  return {
    onTouchStart: (event: TouchEvent) => {
      distance.current = 0;
      // React also hands over the touches in dialogs that cards have opened.
      const isOnList = pane.current?.contains(event.target as Node);
      start.current = isOnList && isAtTop() ? event.touches[0]?.clientY : undefined;
    },
    onTouchMove: (event: TouchEvent) => {
      if (start.current === undefined) return;
      distance.current = isAtTop() ? (event.touches[0]?.clientY ?? 0) - start.current : 0;
      shift(Math.min(distance.current / 1.5, longestShift));
    },
    onTouchEnd: () => {
      if (start.current !== undefined && distance.current > shortestPull) refresh();
      letGo();
    },
    // A call comes in, or the system takes the finger for a gesture of its own.
    onTouchCancel: letGo,
  };
}
