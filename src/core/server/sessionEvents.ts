import { Log } from "../support/Log";

type Listener<T> = (value: T) => unknown;

/** Tells the layers above what happens to the session. Listeners run in the order in which they joined. */
export class SessionEvent<T = void> {
  private readonly listeners: Listener<T>[] = [];

  constructor(private readonly name: string) {}

  /** Answers with the function that leaves the event again. */
  listen(listener: Listener<T>): () => void {
    this.listeners.push(listener);
    return () => {
      const at = this.listeners.indexOf(listener);
      if (at >= 0) this.listeners.splice(at, 1);
    };
  }

  /** A listener that fails is logged and keeps none of the others from its turn. */
  send(value: T): void {
    for (const listener of [...this.listeners]) {
      try {
        const outcome = listener(value);
        if (outcome instanceof Promise) outcome.catch((failure) => this.report(failure));
      } catch (failure) {
        this.report(failure);
      }
    }
  }

  private report(failure: unknown): void {
    Log.error(`${this.name}: ${Log.text(failure)}`);
  }
}

/** An org's data was applied; also sent again for the same org when its data was refreshed. Carries the org id. */
export const orgStarted = new SessionEvent<string>("orgStarted");

/** The signed-in person's session is complete. Carries the org id. */
export const sessionLoaded = new SessionEvent<string>("sessionLoaded");

/** What changed of the orgs and groups to which the person belongs: names of orgs, and whether the groups did. */
export type MembershipChange = { ended?: string; joined?: string; hasNewGroups?: boolean };

/** An admin has let the person in or out, or moved them. What the client knows of it is new already. */
export const membershipChanged = new SessionEvent<MembershipChange>("membershipChanged");

/** The server has said no to a question or a change. */
export const requestRefused = new SessionEvent("requestRefused");

/**
 * Whatever holds data of the person who was signed in empties itself now. What is stored on the device stays, unless
 * `personForgotten` came first: another tab may be at work on it, or the server only wants a new PIN.
 */
export const signedOut = new SessionEvent("signedOut");

/** The person has signed out here, or somebody else signs in: what is stored of them on the device goes. */
export const personForgotten = new SessionEvent("personForgotten");
