import { BrandConfig } from "../support/brand/BrandConfig";
import { Platform } from "../support/platform/Platform";
import { LocalStore } from "../support/storage/LocalStore";
import { StorageKeys } from "../support/storage/StorageKeys";
import { AppContext } from "./AppContext";
import { currentSession } from "./currentSession";
import { isSamePerson, isSignedIn } from "./nextSession";
import { meansNo } from "./Refusal";

const longestQuestion = 60_000;

/** Nobody signs in at another host without leaving this window. One that opened behind another wasn't in front yet. */
let isOwn = document.hasFocus();
let checking: Promise<void> | undefined;

/** The e-mail address by which the platform names the person here: it can have changed since they signed in. */
export const ownAddress = (): string => AppContext.profile.email || currentSession.state.person;

type CookiePerson = { id?: string | null; email?: string | null };

/** Their address can have changed since they were here last, their id can't. */
export const isOwnProfile = ({ id, email }: CookiePerson): boolean =>
  (Boolean(id) && id === LocalStore.Instance.getGlobalItem(StorageKeys.userId)) ||
  isSamePerson(email ?? "", ownAddress());

const question = {
  method: "POST",
  headers: { "Content-Type": "application/json" },
  credentials: "include",
  body: '{"operationName":"cookiePerson","query":"query cookiePerson { profile { id email } }"}',
} as const;

/**
 * Some browsers carry the session in a cookie. The hosts of all editions share it, but not what is stored: whoever signs
 * in at one of them takes the place of the person at another. The cookie is for the person of the window in front.
 */
export const sharedCookie = {
  get isUsed(): boolean {
    return Platform.getTransport() === "cookies";
  },

  /** The person whose session it names, if it names any. */
  async person(): Promise<CookiePerson | undefined> {
    const signal = AbortSignal.timeout(longestQuestion);
    const response = await fetch(`${BrandConfig.getRestServer()}/user/graphql`, { ...question, signal });
    const { ok, status } = response;
    if (status === 401 || meansNo(status)) return undefined;
    if (!ok) throw new Error(`Nobody knows whose session this is: ${status}`);
    return (await response.json()).data?.profile ?? undefined;
  },

  /** Ends when requests go out in the name of the person who is signed in here. `renew` gives the cookie back to them. */
  async hold(renew: () => Promise<unknown>): Promise<void> {
    if (isOwn || !isSignedIn(currentSession.state)) return;
    checking ??= (async () => {
      if (await isOthers()) {
        await inFront();
        await renew();
      }
      isOwn = document.hasFocus();
    })().finally(() => {
      checking = undefined;
    });
    await checking;
  },

  /**
   * Starts a session in place of the one that it names. Whoever leaves this window meanwhile may use the other one: an
   * answer that came then would take the cookie from it, so it is not waited for, and the request made again later.
   */
  async take(start: (request: AbortController) => Promise<unknown>): Promise<void> {
    if (!document.hasFocus() && (await isOthers())) await inFront();
    const request = new AbortController();
    let hasLeft = false;
    const leave = () => {
      hasLeft = true;
      request.abort();
    };
    window.addEventListener("blur", leave);
    try {
      await start(request);
      isOwn = document.hasFocus();
    } catch (failure) {
      if (!hasLeft) throw failure;
      await inFront();
      await sharedCookie.take(start);
    } finally {
      window.removeEventListener("blur", leave);
    }
  },
};

async function isOthers(): Promise<boolean> {
  const person = await sharedCookie.person();
  return person !== undefined && !isOwnProfile(person);
}

const inFront = (): Promise<unknown> =>
  document.hasFocus()
    ? Promise.resolve()
    : new Promise((resolve) => window.addEventListener("focus", resolve, { once: true }));

window.addEventListener("blur", () => {
  isOwn = false;
});
