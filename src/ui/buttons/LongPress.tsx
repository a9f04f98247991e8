import { type HTMLAttributes, type TouchEvent, useEffect, useRef } from "react";

type LongPressProps = HTMLAttributes<HTMLDivElement> & {
  /** Called with the pressed block. */
  onLongClick: (element: HTMLElement) => void;
};

const timerTimeout = 800;
/** Pixels that a resting finger may wander. Further, it scrolls. */
const restingDistance = 10;

/** A block that tells when a finger rests on it. */
export default function LongPress({ onLongClick, ...block }: LongPressProps) {
  const press = useRef<{ timer: ReturnType<typeof setTimeout>; x: number; y: number; isLong: boolean }>(
    undefined,
  );
  const stop = () => clearTimeout(press.current?.timer);
  useEffect(() => () => clearTimeout(press.current?.timer), []);

  function start({ currentTarget, target, touches }: TouchEvent<HTMLElement>) {
    stop();
    press.current = undefined;
    // React also hands over the touches in dialogs that were opened from here.
    if (!currentTarget.contains(target as Node)) return;
    const timer = setTimeout(() => {
      if (press.current) press.current.isLong = true;
      onLongClick(currentTarget);
    }, timerTimeout);
    press.current = { timer, x: touches[0]?.clientX ?? 0, y: touches[0]?.clientY ?? 0, isLong: false };
  }

  function move({ touches }: TouchEvent) {
    const finger = touches[0];
    const { x, y } = press.current ?? {};
    if (!finger || x === undefined || y === undefined) return;
    if (Math.hypot(finger.clientX - x, finger.clientY - y) > restingDistance) stop();
  }

  function end(event: TouchEvent) {
    stop();
    // No click follows a long press.
    if (press.current?.isLong) event.preventDefault();
    press.current = undefined;
  }

  return <div {...block} onTouchStart={start} onTouchMove={move} onTouchEnd={end} />;
}

LongPress.timerTimeout = timerTimeout;
