import type { BuildSettings } from "../../../../build-settings";

declare const __BUILD_SETTINGS__: BuildSettings;

/** What was fixed when this client was built. */
export const settings: BuildSettings = __BUILD_SETTINGS__;
