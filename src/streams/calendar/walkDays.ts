import type { KeyboardEvent } from "react";
import { readingSign } from "../../ui/layout/readingSign";

const steps: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1, ArrowUp: -7, ArrowDown: 7 };

/** Lets the arrow keys lead from one day of a month to all others. */
export function walkDays(event: KeyboardEvent<HTMLElement>): void {
  const step = steps[event.key];
  const days = [...event.currentTarget.querySelectorAll<HTMLElement>(".month-day")];
  const from = days.indexOf(event.target as HTMLElement);
  if (!step || from < 0) return;
  event.preventDefault();
  const isSideways = Math.abs(step) === 1;
  days[from + (isSideways ? step * readingSign() : step)]?.focus();
}
