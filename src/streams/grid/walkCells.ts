import type { KeyboardEvent } from "react";
import { arrowStep } from "../../ui/keyboard/arrowStep";

const controls = "button, a, [role=button]";

/** Lets the arrow keys lead from a person's day to those beside it, and to the same day of the next person. */
export function walkCells(event: KeyboardEvent<HTMLElement>): void {
  const step = arrowStep(event);
  const control = event.target as HTMLElement;
  const cell = control.closest(".grid-row > *");
  // Fields in a day have a use of their own for these keys.
  if (!step || !cell || event.defaultPrevented || !control.matches(controls)) return;
  event.preventDefault();
  const rows = [...event.currentTarget.querySelectorAll(".grid-row")];
  const row = rows[rows.indexOf(cell.parentElement!) + step.down];
  const place = [...cell.parentElement!.children].indexOf(cell) + step.next;
  row?.children[place]?.querySelector<HTMLElement>(controls)?.focus();
}
