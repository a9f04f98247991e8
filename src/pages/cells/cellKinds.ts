/*
 * Merges the kinds of all groups into one table and finds the entry for a cell. The type demands
 * an entry for each `MarkupCellKind`; if two groups used the same name, the later spread would
 * win.
 */
import { actionKinds } from "./actions/actionKinds";
import { bookingKinds } from "./booking/bookingKinds";
import type { CellKind } from "./CellKind";
import { chartKinds } from "./charts/chartKinds";
import { contentKinds } from "./content/contentKinds";
import { entryKinds } from "./entries/entryKinds";
import { figureKinds } from "./figures/figureKinds";
import { inputKinds } from "./inputs/inputKinds";
import type { MarkupCellConfig } from "./MarkupCellConfig";
import type { MarkupCellKind } from "./MarkupCellKind";
import { peopleKinds } from "./people/peopleKinds";
import { purchaseKinds } from "./purchase/purchaseKinds";
import { scheduleKinds } from "./schedule/scheduleKinds";
import { statisticsKinds } from "./statistics/statisticsKinds";
import { tableKinds } from "./table/tableKinds";

/** What pages are made of. */
export const cellKinds: Readonly<Record<MarkupCellKind, CellKind>> = {
  ...actionKinds,
  ...bookingKinds,
  ...chartKinds,
  ...contentKinds,
  ...entryKinds,
  ...figureKinds,
  ...inputKinds,
  ...peopleKinds,
  ...purchaseKinds,
  ...scheduleKinds,
  ...statisticsKinds,
  ...tableKinds,
};

/**
 * An empty `tile` counts as absent: { tile: "", display: { kind: "actions" } } gives "actions".
 * With neither, the name is "".
 */
export const kindName = ({ tile, display }: MarkupCellConfig): string => tile || display?.kind || "";

/** Nothing for a cell of a kind that this client doesn't know. */
export function cellKindOf(cell: MarkupCellConfig): CellKind | undefined {
  const name = kindName(cell);
  // Names come from documents, so one like "toString" must not find what every object inherits.
  // The cast holds only after this check.
  return Object.hasOwn(cellKinds, name) ? cellKinds[name as MarkupCellKind] : undefined;
}
