import type { MouseEvent } from "react";
import { readingSign } from "../layout/readingSign";
import { textDirection } from "../text/textDirection";

/**
 * In a page that reads from the right, a Latin text or a number stands at the right end of its field, too. Who comes in
 * with a press on the room before it writes on behind it; the next press there is the place for something before it.
 */
export function writeOnBehind({ target }: MouseEvent): void {
  if (readingSign() === 1 || !(target instanceof HTMLInputElement) || target === document.activeElement)
    return;
  const moveCaret = () => {
    const { value, selectionEnd } = target;
    if (selectionEnd !== 0 || textDirection(value) === "rtl") return;
    target.setSelectionRange(value.length, value.length);
  };
  target.addEventListener("click", moveCaret, { once: true });
}
