/*
 * Reads the stored org colours, with grey for a missing one, and builds a theme from them.
 */
import { BrandConfig } from "../../core/support/brand/BrandConfig";
import { LocalStore } from "../../core/support/storage/LocalStore";
import { StorageKeys } from "../../core/support/storage/StorageKeys";
import { ThemeBuilder } from "./ThemeBuilder";

/** The colours in which the org was last seen on this device. */
export function storedLook() {
  const store = LocalStore.Instance;
  const primary = store.getOrgItem(StorageKeys.primaryColor, "#666");
  const secondary = store.getOrgItem(StorageKeys.secondaryColor, "#666");
  const isDark = store.getOrgItem(StorageKeys.colorTheme, BrandConfig.Light) === BrandConfig.Dark;
  // The theme is light in either case; isDark is handed on separately, and NoSessionLayout uses it
  // for the status bar.
  return { primary, isDark, theme: ThemeBuilder.createTheme(primary, secondary) };
}
