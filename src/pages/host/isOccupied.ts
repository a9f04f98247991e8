import { openLayers } from "../../ui/dialogs/openLayers";

const field = ".layout-page :is(input, textarea, [contenteditable])";

/** Whether somebody writes in a page, or has a dialog open over it, which may be its own. `part` is one of the page's. */
export function isOccupied(part: Node | null): boolean {
  const topmost = openLayers().at(-1);
  const isBelow = topmost !== undefined && !topmost.contains(part);
  return isBelow || document.activeElement?.matches(field) === true;
}
