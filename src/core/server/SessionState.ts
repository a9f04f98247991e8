import { sessionChanges } from "./sessionChanges";
import { signedOut } from "./sessionEvents";

/** How the last sign-in went. `SessionService` shows it to the screens; what signs in writes it. */
export class SessionState {
  private static present = false;

  /** The server refused the stored credentials, as opposed to not being reached: the sign-in page says so. */
  static failedAuth = false;

  static get hasSession(): boolean {
    return SessionState.present;
  }

  static set hasSession(present: boolean) {
    if (present === SessionState.present) return;
    SessionState.present = present;
    sessionChanges.announce();
  }
}

signedOut.listen(() => {
  SessionState.hasSession = false;
});
