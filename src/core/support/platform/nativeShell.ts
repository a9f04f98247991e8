import { settings } from "./settings";

export const PlatformTarget = { Mobile: "mobile", Web: "web" } as const;
export type PlatformTarget = (typeof PlatformTarget)[keyof typeof PlatformTarget];

/** What `Platform` tells everybody, and what the files below `Platform` (log, storage, editions) need too. */
export const nativeShell = {
  target: undefined as PlatformTarget | undefined,

  get isPresent(): boolean {
    return typeof window !== "undefined" && window.cordova !== undefined;
  },

  get isTablet(): boolean {
    return settings.DEVICE === "tablet" || String(window.isTablet) === "tablet";
  },
};

declare global {
  interface Window {
    /** The native shell's bridge object. */
    cordova?: unknown;
    /** Set by the shell on a tablet: the text "tablet". */
    isTablet?: unknown;
  }
}
