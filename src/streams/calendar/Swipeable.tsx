import { type ReactNode, type TouchEvent, useRef } from "react";
import { readingSign } from "../../ui/layout/readingSign";
import "./month.css";

type SwipeableProps = { onSwipe?: (step: 1 | -1) => void; children: ReactNode };

const shortestSwipe = 50;

/** Content that follows a finger sideways, and so turns one step on or back. */
export default function Swipeable({ onSwipe, children }: SwipeableProps) {
  const start = useRef<{ x: number; y: number }>(undefined);
  const sheet = useRef<HTMLDivElement>(null);
  if (!onSwipe) return <div>{children}</div>;

  /** How far the finger went to the side. One that moves up or down scrolls the page. */
  const asideOf = ({ changedTouches }: TouchEvent) => {
    const touch = changedTouches[0];
    if (!touch || !start.current) return 0;
    const aside = touch.pageX - start.current.x;
    return Math.abs(aside) > Math.abs(touch.pageY - start.current.y) ? aside : 0;
  };
  const release = (aside: number) => {
    start.current = undefined;
    if (!sheet.current) return;
    sheet.current.style.transform = "";
    if (aside === 0) return;
    const isTurned = Math.abs(aside) >= shortestSwipe;
    if (isTurned) onSwipe(aside * readingSign() > 0 ? -1 : 1);
    slideIn(sheet.current, isTurned ? -Math.sign(aside) * sheet.current.clientWidth : aside);
  };
  return (
    <div
      className="month-swipe"
      onTouchStart={({ touches }) => {
        const touch = touches.length === 1 ? touches[0] : undefined;
        start.current = touch && { x: touch.pageX, y: touch.pageY };
      }}
      onTouchMove={(event) => {
        const aside = asideOf(event);
        if (sheet.current) sheet.current.style.transform = aside ? `translateX(${aside}px)` : "";
      }}
      onTouchEnd={(event) => release(asideOf(event))}
      onTouchCancel={(event) => release(Math.sign(asideOf(event)))}
    >
      <div ref={sheet}>{children}</div>
    </div>
  );
}

function slideIn(sheet: HTMLElement, from: number): void {
  if (matchMedia?.("(prefers-reduced-motion: reduce)").matches) return;
  const way = [{ transform: `translateX(${from}px)` }, { transform: "none" }];
  sheet.animate?.(way, { duration: 200, easing: "ease-out" });
}
