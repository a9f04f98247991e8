import { Platform } from "../../core/support/platform/Platform";
import { LocalStore } from "../../core/support/storage/LocalStore";
import { StorageKeys } from "../../core/support/storage/StorageKeys";
import { MenuPathResolver } from "./MenuPathResolver";
import { matchRoute } from "./matchRoute";
import { RouteTables } from "./RouteTables";
import { screenSlot } from "./screenSlot";

/** Fetches the code of the screen that a path leads to, before anybody goes there. */
export async function fetchScreen(path: string): Promise<void> {
  const row = matchRoute(MenuPathResolver.instanceMenu, path.replace(/\?.*/, ""))?.row;
  await screenSlot.value[row?.screen ?? ""]?.fetch();
}

/** The same for the screen that a start will lead to: that of the address, else the one that came first last time. */
export function fetchFirstScreen(): Promise<void> {
  const address = Platform.isMobile ? window.location.hash.slice(1) : window.location.pathname;
  const isPlace = address !== "" && !matchRoute(RouteTables.sessionPending, address);
  return fetchScreen(isPlace ? address : LocalStore.Instance.getGlobalItem(StorageKeys.firstPath));
}

export function rememberFirstScreen(path: string): void {
  LocalStore.Instance.setGlobalItem(StorageKeys.firstPath, path);
}
