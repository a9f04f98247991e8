import type { KeyboardEvent } from "react";
import { readingSign } from "../../ui/layout/readingSign";

const steps: Record<string, readonly [row: number, day: number]> = {
  ArrowUp: [-1, 0],
  ArrowDown: [1, 0],
  ArrowLeft: [0, -1],
  ArrowRight: [0, 1],
};

const controls = "button, a, [role=button]";

/** Lets the arrow keys lead from a person's day to those beside it, and to the same day of the next person. */
export function walkCells(event: KeyboardEvent<HTMLElement>): void {
  const step = steps[event.key];
  const control = event.target as HTMLElement;
  const cell = control.closest(".grid-row > *");
  // Fields in a day have a use of their own for these keys.
  if (!step || !cell || event.defaultPrevented || !control.matches(controls)) return;
  // With these, the arrows lead through the browser's history.
  if (event.altKey || event.metaKey) return;
  event.preventDefault();
  const rows = [...event.currentTarget.querySelectorAll(".grid-row")];
  const row = rows[rows.indexOf(cell.parentElement!) + step[0]];
  const place = [...cell.parentElement!.children].indexOf(cell) + step[1] * readingSign();
  row?.children[place]?.querySelector<HTMLElement>(controls)?.focus();
}
