import type { KeyboardEvent } from "react";
import { arrowStep } from "../../ui/keyboard/arrowStep";
import { focusInSight } from "../../ui/keyboard/scrollByKey";

const controls = ":is(button, a, [role=button]):not(:disabled)";

/** Lets the arrow keys lead from a person's day to those beside it, and to the same day of the next person. */
export function walkCells(event: KeyboardEvent<HTMLElement>): void {
  const step = arrowStep(event);
  const control = event.target as HTMLElement;
  const cell = control.closest(".grid-row > *");
  // Fields in a day have a use of their own for these keys.
  if (!step || !cell || event.defaultPrevented || !control.matches(controls)) return;
  const area = event.currentTarget.getBoundingClientRect();
  const { top, bottom } = control.getBoundingClientRect();
  // Page Down or Home has led away from it.
  if (bottom < area.top || top > area.bottom) {
    if (focusInSight(control)) event.preventDefault();
    return;
  }
  const rows = [...event.currentTarget.querySelectorAll(".grid-row")];
  let row = rows.indexOf(cell.parentElement!);
  let place = [...cell.parentElement!.children].indexOf(cell);
  let next: HTMLElement | null | undefined;
  do {
    row += step.down;
    place += step.next;
    next = rows[row]?.children[place]?.querySelector<HTMLElement>(controls);
    // Some days of a page have nothing that can be pressed.
  } while (next === null);
  // At the edge, the key scrolls.
  if (!next) return;
  event.preventDefault();
  next.focus();
}
