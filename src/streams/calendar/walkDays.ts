import type { KeyboardEvent } from "react";
import { readingSign } from "../../ui/layout/readingSign";

const steps: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1, ArrowUp: -7, ArrowDown: 7 };

/** Lets the arrow keys lead from one day of a month to all others that can be chosen. */
export function walkDays(event: KeyboardEvent<HTMLElement>): void {
  const step = steps[event.key];
  const days = [...event.currentTarget.querySelectorAll<HTMLElement>(".month-day")];
  let place = days.indexOf(event.target as HTMLElement);
  if (!step || place < 0) return;
  event.preventDefault();
  const isSideways = Math.abs(step) === 1;
  do place += isSideways ? step * readingSign() : step;
  while (days[place]?.matches(":disabled"));
  days[place]?.focus();
}
