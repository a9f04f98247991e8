import { Store } from "../support/state/Store";

class SessionChanges extends Store<number> {
  announce(): void {
    this.set(this.state + 1);
  }
}

/** Says that something about who is signed in, and in which org, has changed, so that the screens draw again. */
export const sessionChanges = new SessionChanges(0);
