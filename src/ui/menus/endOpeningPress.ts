import type { MouseEvent as ReactMouseEvent } from "react";

let start: MouseEvent | undefined;
document.addEventListener("mousedown", (event) => (start = event), true);

/**
 * A select opens when it is pressed, and its menu can lie over it. The end of a slow press would choose what is there
 * by then, unless the mouse has moved to a choice.
 */
export function endOpeningPress(event: ReactMouseEvent): void {
  if (!start || event.currentTarget.contains(start.target as Node)) return;
  const distance = Math.hypot(event.clientX - start.clientX, event.clientY - start.clientY);
  if (distance >= 10) return;
  event.stopPropagation();
  // A row of cards around the select follows the mouse until it hears that it was let go.
  document.body.dispatchEvent(new MouseEvent("mouseup", event.nativeEvent));
}
