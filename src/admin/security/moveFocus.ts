import type { KeyboardEvent } from "react";

/**
 * Arrow keys lead from one control of a table to its neighbour; from the table itself, down leads to the first one.
 * Answers whether the key was one of these.
 */
export function moveFocus({ key, target, currentTarget }: KeyboardEvent<HTMLElement>): boolean {
  const cell = (target as HTMLElement).closest("td");
  if (!cell) {
    const isEntering = key === "ArrowDown" && target === currentTarget;
    if (isEntering) currentTarget.querySelector<HTMLElement>('td [role="switch"]')?.focus();
    return isEntering;
  }
  const row = cell.parentElement as HTMLTableRowElement;
  const isBackwards = document.dir === "rtl";
  const inRow = [...row.querySelectorAll<HTMLElement>("td button")];
  const place = inRow.indexOf(target as HTMLElement);
  const inColumn = (rows: Element[]) =>
    rows.map((other) => other.children[cell.cellIndex]?.querySelector("button")).find(Boolean);
  const rows = [...currentTarget.querySelectorAll("tbody tr")];
  const here = rows.indexOf(row);
  const steps: Record<string, () => HTMLElement | null | undefined> = {
    ArrowLeft: () => inRow[place + (isBackwards ? 1 : -1)],
    ArrowRight: () => inRow[place + (isBackwards ? -1 : 1)],
    ArrowUp: () => inColumn(rows.slice(0, here).reverse()),
    ArrowDown: () => inColumn(rows.slice(here + 1)),
  };
  if (!Object.hasOwn(steps, key)) return false;
  steps[key]!()?.focus();
  return true;
}
