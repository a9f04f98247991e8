import type { LayoutDocument } from "../LayoutDocument";
import { cellKindOf } from "./cellKinds";

/** Loads the code of all cells that the page names, so that they appear together. */
export async function fetchCells({ rows = [], pages = [] }: LayoutDocument): Promise<true> {
  const cells = [...rows, ...pages.flatMap((page) => page.rows ?? [])].flatMap(({ cols }) => cols ?? []);
  const kinds = new Set(cells.map(cellKindOf));
  await Promise.all([...kinds].map((kind) => typeof kind === "object" && kind.fetch()));
  return true;
}
