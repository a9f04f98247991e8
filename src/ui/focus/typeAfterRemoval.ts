import type { PointerEvent } from "react";
import { isMousePress } from "./isMousePress";

/**
 * For the `onPointerDown` of a field with several words or names. Whoever takes one out by mouse types what comes in its
 * place, but its cross leaves the focus where it was. A finger would bring the keyboard up.
 */
export function typeAfterRemoval(event: PointerEvent<HTMLElement>): void {
  const cross = (event.target as Element).closest(".MuiChip-deleteIcon");
  const input = event.currentTarget.querySelector("input");
  // Not before the click: a field that is left may grow and move the cross away from under the mouse.
  if (isMousePress(event))
    cross?.addEventListener("click", () => input?.focus({ preventScroll: true }), { once: true });
}
