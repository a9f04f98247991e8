import { type ReactNode, useRef } from "react";
import { readingSign } from "../../ui/components/readingSign";
import "./month.css";

export type SwipeableProps = { onSwipe?: (step: 1 | -1) => void; children: ReactNode };

const shortestSwipe = 50;

/** Content that a swipe sideways turns one step on or back. */
export default function Swipeable({ onSwipe, children }: SwipeableProps) {
  const start = useRef<{ x: number; y: number }>(undefined);
  if (!onSwipe) return <div>{children}</div>;
  return (
    <div
      className="month-swipe"
      onTouchStart={({ changedTouches }) => {
        const touch = changedTouches[0];
        start.current = touch && { x: touch.pageX, y: touch.pageY };
      }}
      onTouchEnd={({ changedTouches }) => {
        const touch = changedTouches[0];
        if (!touch || !start.current) return;
        const aside = touch.pageX - start.current.x;
        const down = touch.pageY - start.current.y;
        if (Math.abs(aside) < shortestSwipe || Math.abs(aside) < Math.abs(down)) return;
        onSwipe(aside * readingSign() > 0 ? -1 : 1);
      }}
    >
      {children}
    </div>
  );
}
