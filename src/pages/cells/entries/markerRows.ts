import type { DispatchValues } from "../../../dispatch/record/Dispatch";
import { asText } from "../../../expressions/templates/asText";

/** Title, key of the value, and what stands after it ("g"). */
export type MarkerMetric = [title: string, key: string, notation?: string];
export type MarkerRow = { title: string; value: string };

/** "As much as you want" has no unit. */
const unlimited = "AMAYW";

/** The targets that a prescription names for a meal, such as "breakfastProteinLow" for the setting "Low". */
export function markerRows(
  metrics: readonly MarkerMetric[],
  target: DispatchValues,
  group: string,
  setting: unknown = "",
): MarkerRow[] {
  return metrics.flatMap(([title, key, notation = ""]) => {
    const value = asText(target[`${group}${key}${asText(setting)}`]);
    if (!value) return [];
    return [{ title, value: value.toUpperCase() === unlimited ? value : `${value}${notation}` }];
  });
}
