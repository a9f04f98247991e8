import { LocalStore } from "../../core/support/storage/LocalStore";
import { StorageKeys } from "../../core/support/storage/StorageKeys";

/** The units in which weights and lengths are shown. They are always stored metric. */
export const DisplayUnit = { Metric: "metric", Imperial: "imperial" } as const;

export type DisplayUnit = (typeof DisplayUnit)[keyof typeof DisplayUnit];

/** The choice of this device, shared by every weight and length. */
export function storedDisplayUnit(): DisplayUnit {
  const unit = LocalStore.Instance.getGlobalItem(StorageKeys.displayUnit, DisplayUnit.Metric);
  return unit === DisplayUnit.Imperial ? DisplayUnit.Imperial : DisplayUnit.Metric;
}

export function storeDisplayUnit(unit: DisplayUnit): void {
  LocalStore.Instance.setGlobalItem(StorageKeys.displayUnit, unit);
}
