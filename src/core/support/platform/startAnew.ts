import { Platform } from "./Platform";

/** Starts the client again, at its start page and with an empty memory. */
export function startAnew(): void {
  if (Platform.isMobile) {
    // The phone's page is a file: only what follows the "#" is the client's own address.
    window.history.replaceState(null, "", "#/");
    window.location.reload();
  } else {
    window.location.replace("/");
  }
}
