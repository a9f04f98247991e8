import type { MouseEvent } from "react";

/**
 * An amount stands at the right end of its box. Who comes into it with a press before the digits means all of them; the
 * next press there is the place for one more digit.
 */
export function selectAmount({ target }: MouseEvent): void {
  if (!(target instanceof HTMLInputElement) || target === document.activeElement) return;
  target.addEventListener("click", () => target.selectionEnd === 0 && target.select(), { once: true });
}
