import type { KeyboardEvent } from "react";
import { arrowStep } from "../../ui/keyboard/arrowStep";

/** Lets the arrow keys lead from one day of a month to all others that can be chosen. */
export function walkDays(event: KeyboardEvent<HTMLElement>): void {
  const step = arrowStep(event);
  const days = [...event.currentTarget.querySelectorAll<HTMLElement>(".month-day")];
  let place = days.indexOf(event.target as HTMLElement);
  if (!step || place < 0) return;
  event.preventDefault();
  do place += step.next + 7 * step.down;
  while (days[place]?.matches(":disabled"));
  days[place]?.focus();
}
