import { BrandConfig } from "../../core/support/brand/BrandConfig";
import { Platform } from "../../core/support/platform/Platform";
import { settings } from "../../core/support/platform/settings";

/** Where this edition of the client can be updated; nothing where it is in no store. */
export function storePage(): string | undefined {
  const isAndroidApp = Platform.isNative && Platform.isAndroid;
  const id = isAndroidApp ? BrandConfig.GoogleId : BrandConfig.AppleId;
  const page = isAndroidApp
    ? settings.GOOGLE_STORE_PAGE
    : Platform.isNative
      ? settings.APPLE_STORE_APP
      : settings.APPLE_STORE_PAGE;
  return id && page.replace("{id}", id);
}
