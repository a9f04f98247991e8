import type { PointerEvent as ReactPointerEvent } from "react";

/** Tells how far the pointer has moved since it was pressed, until it is released. */
export function followPointer(
  start: ReactPointerEvent<HTMLElement>,
  onMove: (x: number, y: number) => void,
): void {
  const { currentTarget, pointerId, clientX, clientY } = start;
  const move = (event: PointerEvent) => onMove(event.clientX - clientX, event.clientY - clientY);
  const end = () => {
    currentTarget.removeEventListener("pointermove", move);
    currentTarget.removeEventListener("pointerup", end);
    currentTarget.removeEventListener("pointercancel", end);
  };
  currentTarget.setPointerCapture(pointerId);
  currentTarget.addEventListener("pointermove", move);
  currentTarget.addEventListener("pointerup", end);
  currentTarget.addEventListener("pointercancel", end);
}
