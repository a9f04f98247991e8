import { Platform } from "../support/platform/Platform";
import { LocalStore } from "../support/storage/LocalStore";
import { StorageKeys } from "../support/storage/StorageKeys";

/** The sign-in headers of a request; none where the browser carries the session in cookies. */
export function sessionHeaders(): Record<string, string> {
  // biome-ignore lint/correctness/useHookAtTopLevel: a question to the platform, no React hook
  if (!Platform.useHeaders()) return {};
  const stored = {
    Authorization: LocalStore.Instance.getGlobalItem(StorageKeys.sessionToken),
    "Refresh-Token": LocalStore.Instance.getGlobalItem(StorageKeys.sessionRefresh),
  };
  return Object.fromEntries(Object.entries(stored).filter(([, value]) => value));
}
