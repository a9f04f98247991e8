import { pressedBy } from "./pressedBy";

/**
 * Whoever takes one of several words or names out of a field by mouse types what comes in its place, but its cross leaves
 * the focus where it was. A finger would bring the keyboard up.
 */
export function typeAfterRemoval(press: PointerEvent): void {
  const cross = (press.target as Element).closest(".MuiAutocomplete-root .MuiChip-deleteIcon");
  if (!cross || pressedBy(press) !== "mouse") return;
  const input = cross.closest(".MuiAutocomplete-root")!.querySelector("input");
  // Not before the click: a field that is left may grow and move the cross away from under the mouse.
  cross.addEventListener("click", () => input?.focus({ preventScroll: true }), { once: true });
}
