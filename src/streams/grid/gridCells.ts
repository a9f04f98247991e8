import { compareText } from "../../core/support/texts";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { localDay } from "../../dispatch/record/localDay";

export type RowMatch = "userId" | "swimlaneId";
type CellKey = `${string}/${string}`;

/** The dispatches of a grid by row and day, so that no cell has to search for its own. */
export function gridCells(
  dispatches: readonly Dispatch[],
  match: RowMatch,
  dayOf: (dispatch: Dispatch) => string = localDay,
): Map<CellKey, Dispatch[]> {
  const cells = new Map<CellKey, Dispatch[]>();
  for (const dispatch of [...dispatches].sort(inCellOrder)) {
    const key = cellKey(dispatch[match], dayOf(dispatch));
    const cell = cells.get(key);
    if (cell) cell.push(dispatch);
    else cells.set(key, [dispatch]);
  }
  return cells;
}

export const cellKey = (row: string | null | undefined, day: string): CellKey => `${row}/${day}`;

/** By time, those without one last, and then by tracker. */
function inCellOrder(a: Dispatch, b: Dispatch): number {
  const last = "\uffff";
  return (
    compareText(a.startTime ?? last, b.startTime ?? last) ||
    compareText(a.trackerId ?? last, b.trackerId ?? last)
  );
}
