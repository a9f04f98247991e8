import type { KeyboardEvent } from "react";
import { arrowStep } from "../../ui/keyboard/arrowStep";

/** Lets the arrow keys lead over the hours of a day, which stand in rows, and Home and End to the first and the last. */
export function walkHours(event: KeyboardEvent): void {
  const pressed = event.target as HTMLButtonElement;
  const list = pressed.closest(".booking-slots");
  if (!list || event.altKey || event.ctrlKey || event.metaKey) return;
  const hours = [...list.querySelectorAll("button")];
  const perRow = hours.filter(({ offsetTop }) => offsetTop === hours[0]!.offsetTop).length;
  const step = arrowStep(event);
  const edge = { Home: 0, End: hours.length - 1 }[event.key];
  const next = step ? hours.indexOf(pressed) + step.next + perRow * step.down : edge;
  // Beyond the first and the last row, the arrows scroll.
  if (next === undefined || !hours[next]) return;
  event.preventDefault();
  hours[next].focus();
}
