import { secondsSince } from "../support/dates/secondsSince";
import { Platform } from "../support/platform/Platform";
import { startAnew } from "../support/platform/startAnew";
import { LocalStore } from "../support/storage/LocalStore";
import { StorageKeys } from "../support/storage/StorageKeys";
import { currentSession, storedSession } from "./currentSession";
import { departures } from "./departures";
import { instanceOf } from "./instanceOf";
import { isSamePerson, isSignedIn } from "./nextSession";
import { SessionCredentials } from "./SessionCredentials";
import { SessionEndpoint } from "./SessionEndpoint";
import { sessionChanges } from "./sessionChanges";
import { personForgotten, signedOut } from "./sessionEvents";
import { sessionHeaders } from "./sessionHeaders";
import { sharedCookie } from "./sharedCookie";

const credentialKeys = ["tokenHash", "tokenId", "hasCredentials", "sessionToken", "sessionRefresh"] as const;

/** More letters than a stored sign-in takes. */
const signInLength = 2000;

/** No session ends so often within a minute: what is refused after these is not refused for the session. */
const mostSessions = 4;

const tellLineDown = (): never => {
  throw new TypeError("The session could not be renewed");
};

/** How long the next person waits for the end of the last one's session. */
const longestSignOut = 3000;

/** Somebody wants to sign in where another person is signed in, or has left something that is not sent yet. */
export type PersonChange = {
  from: string;
  to: string;
  isSignedIn: boolean;
  decide: (isWanted: boolean) => void;
};

/**
 * Holds the session of whoever is signed in. It renews it for all whose requests were refused, and ends it when the
 * server no longer takes the stored sign-in or when another tab signed out.
 */
export class SessionOwner {
  private renewal?: { token: string; outcome: Promise<true> };
  renewals = 0;
  /** When the latest sessions were opened, by `Date.now()`: the page's own time stands still while a phone sleeps. */
  private openings: readonly number[] = [];
  /** Waits for an answer. The shell shows it on whatever screen there is. */
  question?: PersonChange;

  static get Instance(): SessionOwner {
    return instanceOf(SessionOwner);
  }

  /** From now on this tab follows the others, and the server hears of sign-outs that it missed. */
  start(): void {
    window.addEventListener("storage", () => this.compareTabs());
    // A page that the browser had put aside was told of nothing meanwhile.
    window.addEventListener("pageshow", () => this.compareTabs());
    void departures.report();
    if (!isSignedIn(currentSession.state)) askForRoom();
  }

  /** Sends a request with the session. One that comes too late for it is sent again after a renewal. */
  async send(address: RequestInfo | URL, request: RequestInit = {}): Promise<Response> {
    const { person } = currentSession.state;
    const hasLeft = () => currentSession.state.person !== person;
    if (sharedCookie.isUsed) {
      await sharedCookie.hold(() => this.renewOrEnd().catch(tellLineDown));
      if (hasLeft()) throw new Error("Signed out");
    }
    const { renewals } = this;
    const response = await carrySession(address, request);
    // What one person sent must not go out again in the name of the next.
    if (response.status !== 401 || hasLeft() || !isSignedIn(currentSession.state)) return response;
    // Of many requests that were refused together, the first asks for the renewal that serves them all.
    if (renewals === this.renewals) await this.renewForRequests();
    return carrySession(address, request);
  }

  /**
   * Trades the stored token for a new session. Rejects as `SessionEndpoint.login` does, and ends nothing: the session
   * can still hold.
   */
  renew(): Promise<true> {
    const credentials = SessionCredentials.credentials();
    const token = credentials.password;
    if (this.renewal?.token === token) return this.renewal.outcome;
    const outcome = this.login(credentials).finally(() => {
      if (this.renewal?.outcome === outcome) this.renewal = undefined;
    });
    this.renewal = { token, outcome };
    return outcome;
  }

  /** The same where the session holds no more: whose sign-in the server refuses has to sign in again. */
  async renewOrEnd(): Promise<true> {
    try {
      return await this.renew();
    } catch (failure) {
      if (failure === undefined && isSignedIn(currentSession.state)) this.lock();
      throw failure;
    }
  }

  /** The same for those whose request waits for it. To them, one that fails is a line that is down, as `fetch` tells it. */
  async renewForRequests(): Promise<true> {
    // Somebody can set the clock back.
    const lately = this.openings.filter((openedAt) => Math.abs(secondsSince(openedAt)) < 60);
    return lately.length < mostSessions ? this.renewOrEnd().catch(tellLineDown) : tellLineDown();
  }

  /**
   * The gate for whoever comes, by the form or by a link that anybody may have sent: nobody takes another person's
   * place before somebody here has agreed to it.
   */
  async admit(email: string): Promise<boolean> {
    const { person: from } = currentSession.state;
    if (!from || isSamePerson(from, email)) return true;
    const isIn = isSignedIn(currentSession.state);
    if (!isIn && !(await hasLeftWork())) return true;
    this.question?.decide(false);
    const isWanted = await new Promise<boolean>((decide) =>
      this.ask({ from, to: email, isSignedIn: isIn, decide }),
    );
    this.ask();
    return isWanted;
  }

  private ask(question?: PersonChange): void {
    this.question = question;
    sessionChanges.announce();
  }

  /** Keeps the token that a PIN was exchanged for. */
  enter(email: string, token: string, tokenId: string): void {
    const store = LocalStore.Instance;
    const { person } = currentSession.state;
    if (person && !isSamePerson(person, email)) {
      void this.signOut();
    }
    store.setGlobalItem(StorageKeys.tokenHash, token);
    store.setGlobalItem(StorageKeys.emailKey, email);
    store.setGlobalItem(StorageKeys.tokenId, tokenId);
    store.setGlobalItem(StorageKeys.hasCredentials, "yes");
    currentSession.take({ entered: email });
  }

  /**
   * The platform takes the device from its person and ends their session as soon as it can be asked, which the promise
   * tells. All that leads to them here, or is stored of them, is gone at once.
   */
  signOut(): Promise<void> {
    const reported = departures.add();
    this.forget();
    return reported;
  }

  private async login(credentials: SessionCredentials): Promise<true> {
    if (sharedCookie.isUsed) await this.takeCookie(credentials);
    else await SessionEndpoint.Instance.login(credentials);
    this.renewals += 1;
    this.openings = [...this.openings, Date.now()].slice(-mostSessions);
    currentSession.take("confirmed");
    return true;
  }

  /** The end of the last session should not come after the beginning of the next one. */
  private async takeCookie(credentials: SessionCredentials): Promise<void> {
    const pause = new Promise((resolve) => setTimeout(resolve, longestSignOut));
    await Promise.race([departures.report(), pause]);
    await sharedCookie.take((request) => SessionEndpoint.Instance.login(credentials, request));
  }

  /** What a person has on this device waits for them while the server only wants a new PIN. */
  private lock(): void {
    for (const key of credentialKeys) LocalStore.Instance.removeObject(StorageKeys[key]);
    this.leave("refused");
  }

  /** For a fresh start of the sign-in. What somebody left here is theirs still. */
  async reset(): Promise<void> {
    if (!(await hasLeftWork())) return void this.signOut();
    void departures.add();
    this.lock();
  }

  /** Nothing of the person stays on this device. */
  forget(): void {
    LocalStore.Instance.clear();
    personForgotten.send();
    this.leave("left");
  }

  private leave(step: "refused" | "left"): void {
    this.openings = [];
    currentSession.take(step);
    signedOut.send();
  }

  /** Another tab may have signed out, or signed somebody else in: nothing of the one may reach the other. */
  private compareTabs(): void {
    const stored = storedSession();
    const before = currentSession.state;
    const wasIn = isSignedIn(before);
    if (!isSignedIn(stored)) {
      if (wasIn) this.leave(stored.at === "ended" ? "refused" : "left");
      return;
    }
    const isSame = isSamePerson(stored.person, before.person);
    if (wasIn && isSame) return;
    // A sign-in writes several items, and the page starts anew only once.
    currentSession.take({ entered: stored.person });
    // The address here can be one that waits for whoever was here before.
    if (before.person && !isSame) startAnew();
    else window.location.reload();
  }
}

/** Whoever has to sign in again each time on a full device learns why before they do. */
function askForRoom(): void {
  LocalStore.Instance.setGlobalItem("room", "-".repeat(signInLength));
  LocalStore.Instance.removeObject("room");
}

async function hasLeftWork(): Promise<boolean> {
  const { findLostWork } = await import("../unfinished/lostWork");
  return (await findLostWork()).length > 0;
}

function carrySession(address: RequestInfo | URL, request: RequestInit): Promise<Response> {
  return fetch(address, {
    ...request,
    headers: { ...(request.headers as Record<string, string>), ...sessionHeaders() },
    credentials: Platform.credentialSetting(),
  });
}
