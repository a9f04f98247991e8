import { AuthService } from "./AuthService";
import { SessionService } from "./SessionService";

let resuming: Promise<boolean> | undefined;

/** For pages outside the main shell: loads the session of whoever is signed in on this device, if anybody is. */
export function resumeSession(): Promise<boolean> {
  resuming ??= load().finally(() => {
    resuming = undefined;
  });
  return resuming;
}

async function load(): Promise<boolean> {
  if (SessionService.Instance.isLoaded) return true;
  if (!SessionService.Instance.hasCredentials()) return false;
  await AuthService.Instance.checkSession();
  await SessionService.Instance.loadSession();
  return true;
}
