/*
 * Gathers the cells of all pages, or of the document's own rows where there are no pages, and
 * makes a property of each distinct name in form.property.
 */
import { getPath } from "../../core/support/documents/paths";
import type { MarkupCellConfig } from "../../pages/cells/MarkupCellConfig";
import { listAt, pagesOf, rowsAt } from "./canvasChanges";

/** The schema of a tracker that could store what members enter on the page. */
export function trackerSkeleton(document: object): { properties: Record<string, { title?: string }> } {
  // An entry of the list can be null, which counts as a page without rows.
  const rowLists = pagesOf(document)?.map((page) => rowsAt(page ?? {}, "rows")) ?? [rowsAt(document, "rows")];
  const cells = rowLists.flat().flatMap((row) => listAt<MarkupCellConfig>(row, "cols") ?? []);
  const properties: Record<string, { title?: string }> = {};
  for (const cell of cells) {
    const property = getPath(cell, "form.property");
    // Of several cells with the same property, the last one gives the title.
    if (typeof property === "string" && property) properties[property] = { title: cell.title };
  }
  return { properties };
}
