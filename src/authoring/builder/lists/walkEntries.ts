import type { KeyboardEvent } from "react";

const steps: Record<string, number> = { ArrowDown: 1, ArrowUp: -1, Home: -Infinity, End: Infinity };

/** Lets the arrow keys lead from one entry of the builder's lists to the next. */
export function walkEntries(event: KeyboardEvent<HTMLElement>): void {
  const step = steps[event.key];
  const entries = [...event.currentTarget.querySelectorAll<HTMLElement>("[data-entry]")];
  const place = entries.indexOf(event.target as HTMLElement);
  if (!step || place < 0 || event.altKey || event.ctrlKey || event.metaKey) return;
  event.preventDefault();
  entries[Math.min(Math.max(place + step, 0), entries.length - 1)]?.focus();
}
