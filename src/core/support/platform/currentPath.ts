import { Platform } from "./Platform";

/** The path of the address, as the router reads it. */
export function currentPath(): string {
  const { hash, pathname } = window.location;
  return Platform.isMobile ? hash.replace(/^#?\/?/, "/").replace(/[?#].*/, "") : pathname;
}
