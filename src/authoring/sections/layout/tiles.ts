import type { MarkupCellKind } from "../../../pages/cells/MarkupCellKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";

/** The kinds that are chosen most, then those that the canvas has no widget for. */
export const tiles: readonly MarkupCellKind[] = [
  ...(["table", "chart", "marker", "content", "instructions", "statistics", "text", "wiki"] as const),
  ...(["catalog", "radio", "radioList", "static", "compute", "template"] as const),
  ...(["progress", "dashboard", "chartSparse", "simpleTable", "scheduleView", "scheduleResource"] as const),
  ...(["chooser", "randomSuggest", "generate", "spacer", "blocks", "weather", "QR"] as const),
  ...(["dropdown", "timezone", "color", "attachment", "purchase", "stripe", "callerid"] as const),
];

/** Shows a field for cells of these kinds only. */
export const on = (...kinds: readonly MarkupCellKind[]): Pick<FieldSpec, "conditional"> => ({
  conditional: { left: "tile", right: kinds },
});
