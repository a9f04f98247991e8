import type { MouseEvent } from "react";

/**
 * An amount stands at the right end of its box. Who comes into it with a press before the digits, or on the words beside
 * them, means all of them; the next press there is the place for one more digit.
 */
export function selectAmount({ target }: MouseEvent): void {
  const input = (target as Element).closest(".MuiInputBase-root")?.querySelector("input");
  if (!input || input === document.activeElement) return;
  const select = () => (target !== input || input.selectionEnd === 0) && input.select();
  target.addEventListener("click", select, { once: true });
}
