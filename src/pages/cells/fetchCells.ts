import { cellsOf, type LayoutDocument } from "../LayoutDocument";
import { cellKindOf } from "./cellKinds";

/** Loads the code of all cells that the page names, so that they appear together. */
export async function fetchCells(layout: LayoutDocument): Promise<true> {
  const kinds = new Set(cellsOf(layout).map(cellKindOf));
  await Promise.all([...kinds].map((kind) => typeof kind === "object" && kind.fetch()));
  return true;
}
