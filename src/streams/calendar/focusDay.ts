import type { KeyboardEvent } from "react";
import { readingSign } from "../../ui/components/readingSign";

const steps: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1, ArrowUp: -7, ArrowDown: 7 };

/** The arrow keys lead from day to day of a month's table. */
export function focusDay(event: KeyboardEvent<HTMLElement>): void {
  const step = steps[event.key];
  const days = [...event.currentTarget.querySelectorAll<HTMLElement>(".month-day")];
  const from = days.indexOf(event.target as HTMLElement);
  if (!step || from < 0) return;
  event.preventDefault();
  days[from + (Math.abs(step) === 1 ? step * readingSign() : step)]?.focus();
}
