/** Where a schema's property holds a setting, and what counts when it holds none. */
export const TrackerAttribute = {
  captureAs: { key: "$capture.as", standard: "text" },
  captureExpression: { key: "$capture.expression", standard: "0" },
  captureScope: { key: "$capture.scope", standard: {} },
  displayAs: { key: "$display.as", standard: "text" },
  displayFormat: { key: "$display.format", standard: "0,0" },
  template: { key: "$template", standard: undefined },
  displayChartMax: { key: "$display.max", standard: 100 },
  displayChartColor: { key: "$display.color", standard: "redgreen" },
  displayChartComponent: { key: "$display.component", standard: "progress" },
  displayChartShow: { key: "$display.show", standard: "value" },
  displayChartRaw: { key: "$display.raw", standard: false },
} as const;
/**
 * The keys of the table above, so a new row widens the type by itself. `Tracker.getAttr` falls
 * back to the standard only for null or undefined: a "$display.max" of 0 stays 0 and doesn't
 * become 100.
 */
export type TrackerAttribute = keyof typeof TrackerAttribute;
