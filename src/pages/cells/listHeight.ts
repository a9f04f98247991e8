import type { MarkupCellConfig } from "./MarkupCellConfig";

/**
 * How high a cell's list is that scrolls by itself. A share is one of the window, as the page has no height of its own,
 * and what somebody typed without a unit counts pixels.
 */
export function listHeight({ display }: MarkupCellConfig): string | undefined {
  const height = String(display?.height ?? "").trim();
  return /\d$/.test(height) ? `${height}px` : height.replace("%", "vh") || undefined;
}
