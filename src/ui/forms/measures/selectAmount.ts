import type { MouseEvent } from "react";

/** An amount stands at the right end of its box. A tap before it means all of it, not the place for one more digit. */
export function selectAmount({ target }: MouseEvent): void {
  if (target instanceof HTMLInputElement && target.selectionEnd === 0) target.select();
}
