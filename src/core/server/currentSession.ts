import { LocalStore } from "../support/storage/LocalStore";
import { StorageKeys } from "../support/storage/StorageKeys";
import { nextSession, nobody, type Session, type SessionStep } from "./nextSession";
import { sessionChanges } from "./sessionChanges";

/** What all tabs of this browser know. */
export function storedSession(): Session {
  const store = LocalStore.Instance;
  const person = store.getGlobalItem(StorageKeys.emailKey);
  if (!person) return nobody;
  const isSignedIn = store.getGlobalItem(StorageKeys.hasCredentials) === "yes";
  return { at: isSignedIn ? "checking" : "ended", person, org: "" };
}

let session = storedSession();

/** The one place that says who is signed in, and how far they are. Components read it through `useSession`. */
export const currentSession = {
  get state(): Session {
    return session;
  },

  take(step: SessionStep): void {
    const next = nextSession(session, step);
    if (next === session) return;
    session = next;
    sessionChanges.announce();
  },
};
