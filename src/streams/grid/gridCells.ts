import { grouped } from "../../core/support/documents/grouped";
import { compareText } from "../../core/support/texts/texts";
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
  const sorted = [...dispatches].sort(inCellOrder);
  return grouped(sorted, (dispatch) => cellKey(dispatch[match], dayOf(dispatch)));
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
