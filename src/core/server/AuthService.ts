import { BrandConfig } from "../support/brand/BrandConfig";
import { digitsOf } from "../support/numbers/plainDigits";
import { Platform } from "../support/platform/Platform";
import { withTrimmedNames } from "../support/records/withTrimmedNames";
import { LocalStore } from "../support/storage/LocalStore";
import { StorageKeys } from "../support/storage/StorageKeys";
import { untilFetched } from "../support/timing/whenReachable";
import { AppContext } from "./AppContext";
import { currentSession } from "./currentSession";
import type { Reply } from "./GraphClient";
import { GraphClientHolder } from "./GraphClientHolder";
import { graphql, type ResultOf } from "./graphql";
import { instanceOf } from "./instanceOf";
import { isSignedIn } from "./nextSession";
import { accepted, Refusal } from "./Refusal";
import { SessionEndpoint } from "./SessionEndpoint";
import { SessionOwner } from "./SessionOwner";
import { isOwnProfile, sharedCookie } from "./sharedCookie";

const checkSession = graphql(`
  query checkSession {
    checkSession {
      message
      status
      statusCode
    }
  }
`);

const checkStatus = graphql(`
  query checkStatus($email: String!, $brand: String) {
    checkStatus(email: $email, brand: $brand) {
      id
      disposition
      mobileStatus
      mobile
      email
    }
  }
`);

const createUser = graphql(`
  mutation createUser(
    $email: String!
    $brand: String!
    $first: String!
    $last: String!
    $name: String!
    $mobile: String!
  ) {
    createUser(email: $email, brand: $brand, first: $first, last: $last, name: $name, mobile: $mobile)
  }
`);

const sendPinCode = graphql(`
  mutation sendPinCode($email: String!, $via: SendVia!, $brand: String) {
    sendPinCode(email: $email, sendVia: $via, brand: $brand)
  }
`);

const checkPinCode = graphql(`
  mutation checkPinCode($email: String!, $pin: String!, $device: String!, $host: String!) {
    checkPinCode(email: $email, pin: $pin, device: $device, host: $host) {
      token
      tokenId
      result
    }
  }
`);

const updateUserMobile = graphql(`
  mutation updateUserMobile($id: Uuid!, $mobile: String!) {
    updateUserMobile(id: $id, mobile: $mobile) {
      result
    }
  }
`);

/** How a check of the session ended: without credentials and without network it rejects with this record. */
type SessionCheck = { result: true } | { result: false; reason: "credentials" | "auth" | "network" };

/** Signs people in and out: e-mail, PIN, sign-in token, session. */
export class AuthService extends GraphClientHolder {
  private askedAhead?: Promise<boolean>;
  private renewing?: Promise<boolean>;

  static get Instance(): AuthService {
    return instanceOf(AuthService);
  }

  /** Opens the live connection, in builds that have one. Its code is fetched only for whoever is signed in. */
  async asyncSignIn(): Promise<void> {
    if (!BrandConfig.isEnabled(BrandConfig.FeatureAsync) || !this.hasCredentials()) return;
    const { AsyncSocket } = await untilFetched(() => import("./AsyncSocket"));
    // Whoever signed out while this loaded is not connected.
    if (this.hasCredentials()) AsyncSocket.Instance.start();
  }

  /** Somebody's sign-in is stored here, and the server hasn't refused it. */
  hasCredentials(): boolean {
    return isSignedIn(currentSession.state);
  }

  /** The one writer of the current org, for `SessionService.loadOrg`. */
  setOrgId(orgId: string): void {
    AppContext.orgId = orgId;
    LocalStore.Instance.setGlobalItem(StorageKeys.orgId, orgId);
  }

  getOrgId(): string {
    return LocalStore.Instance.getGlobalItem(StorageKeys.orgId);
  }

  /** Whoever is still signed in meets the colours of the org that they left, also before it is loaded. */
  resumeOrg(): void {
    AppContext.orgId = this.getOrgId();
  }

  /** The next check takes the answer to this question, which need not wait for the sign-in page. */
  askAhead(): void {
    this.askedAhead = this.isSessionValid();
    this.askedAhead.catch(() => {});
  }

  /** Finds out whether the stored session still holds, and opens a new one with the stored token if not. */
  async checkSession(): Promise<SessionCheck> {
    if (!this.hasCredentials()) return refuse("credentials");
    const question = this.askedAhead ?? this.isSessionValid();
    this.askedAhead = undefined;
    try {
      if (await question) {
        currentSession.take("confirmed");
        return { result: true };
      }
    } catch {
      return this.hasCredentials() ? refuse("network") : { result: false, reason: "auth" };
    }
    try {
      await SessionOwner.Instance.renewOrEnd();
      return { result: true };
    } catch {
      return { result: false, reason: "auth" };
    }
  }

  lookupUser(email: string): Promise<Reply<ResultOf<typeof checkStatus>>> {
    return this.client.query({
      query: checkStatus,
      variables: { brand: BrandConfig.getBrand(), email },
      fetchPolicy: "network-only",
    });
  }

  updateUserMobile(id: string, mobile: string): Promise<Reply<ResultOf<typeof updateUserMobile>>> {
    return accepted(this.client.mutate({ mutation: updateUserMobile, variables: { id, mobile } }));
  }

  createUser(
    email: string,
    first: string,
    last: string,
    name: string,
    mobile: string,
  ): Promise<Reply<ResultOf<typeof createUser>>> {
    const names = withTrimmedNames({ first, last, name });
    const variables = { brand: BrandConfig.getBrand(), email, ...names, mobile };
    return accepted(this.client.mutate({ mutation: createUser, variables }));
  }

  /** Sends a PIN by e-mail and by text message. */
  requestCode(email: string): Promise<Reply<ResultOf<typeof sendPinCode>>> {
    return this.client.mutate({
      mutation: sendPinCode,
      variables: { email, via: "Both", brand: BrandConfig.getBrand() },
    });
  }

  /** People type the PIN with blanks and hyphens. */
  checkPinCode(email: string, pin: string, device: string): Promise<Reply<ResultOf<typeof checkPinCode>>> {
    return this.client.mutate({
      mutation: checkPinCode,
      variables: { email, pin: digitsOf(pin), device, host: "host" },
    });
  }

  /** Signs in with a PIN. Whoever is signed in here, or has left something, may "stay" instead. */
  async submitPin(email: string, pin: string): Promise<"entered" | "wrong" | "stayed"> {
    if (!(await SessionOwner.Instance.admit(email))) return "stayed";
    const device = Platform.generateUuid();
    const { data } = await this.checkPinCode(email, pin, device);
    const answer = data?.checkPinCode;
    if (!answer?.result || !answer.token) return "wrong";
    this.saveToken(answer.token, email, answer.tokenId ?? "", device);
    return "entered";
  }

  saveToken(token: string, email: string, tokenId: string, _device?: string): void {
    SessionOwner.Instance.enter(email, token, tokenId);
  }

  /** Trades the stored token for a session. */
  signIn(_kind = "token"): Promise<true> {
    return SessionOwner.Instance.renew();
  }

  /**
   * After a refusal: whether the session had ended, and there is a new one since so many renewals. Rejects when that can't
   * be found out, or none be had: then the refusal says nothing about what was sent.
   */
  async hasRenewedSince(renewals: number): Promise<boolean> {
    if (!this.hasCredentials()) return false;
    if (SessionOwner.Instance.renewals > renewals) return true;
    this.renewing ??= this.isSessionValid()
      .then(async (isValid) => !isValid && (await SessionOwner.Instance.renewForRequests()))
      .finally(() => {
        this.renewing = undefined;
      });
    return this.renewing;
  }

  reset(): Promise<void> {
    return SessionOwner.Instance.reset();
  }

  /** Everything here is gone at once; the promise tells when the server has ended the session too. */
  signOut(): Promise<void> {
    return SessionOwner.Instance.signOut();
  }

  test(): ReturnType<SessionEndpoint["test"]> {
    return SessionEndpoint.Instance.test();
  }

  private async isSessionValid(): Promise<boolean> {
    try {
      const answer = this.client.query({ query: checkSession, fetchPolicy: "network-only" });
      // Where the cookie is somebody else's, it waits until this window is in front, and can fail over that.
      answer.catch(() => {});
      const isOwn = await isOwnSession().catch(() => undefined);
      if (isOwn === false) return false;
      const { data } = await answer;
      return isOwn === true && data.checkSession?.status === true;
    } catch (failure) {
      if (isTurnedAway(failure) || failure instanceof Refusal) return false;
      throw failure;
    }
  }
}

function refuse(reason: "credentials" | "network"): Promise<never> {
  return Promise.reject({ result: false, reason } satisfies SessionCheck);
}

/** At the start, a cookie can name somebody who signed in at another edition's host. */
async function isOwnSession(): Promise<boolean> {
  if (!sharedCookie.isUsed || AppContext.userId) return true;
  const named = await sharedCookie.person();
  return named !== undefined && isOwnProfile(named);
}

/** Whether a request can have failed because the session that it carried is none any more. */
function isTurnedAway(failure: unknown): boolean {
  return [401, 403].includes((failure as { statusCode?: number }).statusCode ?? 0);
}
