/** What was pressed went with the step before, and took the focus of those who go by it. Nobody else loses theirs. */
export function takeLostFocus(step: HTMLElement | null): void {
  if (document.activeElement === document.body) step?.focus({ preventScroll: true });
}
