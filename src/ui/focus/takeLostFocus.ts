import { isFocusLost } from "./isFocusLost";

/** What was pressed went with the step before, and took the focus of those who go by it. Nobody else loses theirs. */
export function takeLostFocus(step: HTMLElement | null): void {
  if (isFocusLost()) step?.focus({ preventScroll: true });
}
