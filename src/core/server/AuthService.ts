import { BrandConfig } from "../support/BrandConfig";
import { LocalStore } from "../support/LocalStore";
import { StorageKeys } from "../support/StorageKeys";
import { AppContext } from "./AppContext";
import { AsyncSocket } from "./AsyncSocket";
import type { Reply } from "./GraphClient";
import { GraphClientHolder } from "./GraphClientHolder";
import { graphql, type ResultOf } from "./graphql";
import { instanceOf } from "./instanceOf";
import { SessionCredentials } from "./SessionCredentials";
import { SessionEndpoint } from "./SessionEndpoint";
import { SessionState } from "./SessionState";
import { signedOut } from "./sessionEvents";
import { sessionHeaders } from "./sessionHeaders";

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
export type SessionCheck = { result: true } | { result: false; reason: "credentials" | "auth" | "network" };

/** Signs people in and out: e-mail, PIN, sign-in token, session. */
export class AuthService extends GraphClientHolder {
  private endpoint?: SessionEndpoint;

  static get Instance(): AuthService {
    return instanceOf(AuthService);
  }

  /** Opens the live connection, in builds that have one. */
  asyncSignIn(): void {
    if (BrandConfig.isEnabled(BrandConfig.FeatureAsync)) AsyncSocket.Instance.start();
  }

  finalizeSessionStart(): void {
    SessionState.hasSession = true;
  }

  finalizeSessionFail(): void {
    SessionState.hasSession = false;
  }

  hasCredentials(): boolean {
    return LocalStore.Instance.getGlobalItem(StorageKeys.hasCredentials) === "yes";
  }

  setOrgId(orgId: string): void {
    AppContext.orgId = orgId;
    LocalStore.Instance.setGlobalItem(StorageKeys.orgId, orgId);
  }

  getOrgId(): string {
    return LocalStore.Instance.getGlobalItem(StorageKeys.orgId);
  }

  /** Finds out whether the stored session still holds, and opens a new one with the stored token if not. */
  async checkSession(): Promise<SessionCheck> {
    if (!this.hasCredentials()) return refuse("credentials");
    try {
      if (await this.isSessionValid()) {
        this.finalizeSessionStart();
        return { result: true };
      }
    } catch {
      this.finalizeSessionFail();
      return refuse("network");
    }
    try {
      await this.signIn();
      this.finalizeSessionStart();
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
    return this.client.mutate({ mutation: updateUserMobile, variables: { id, mobile } });
  }

  createUser(
    email: string,
    first: string,
    last: string,
    name: string,
    mobile: string,
  ): Promise<Reply<ResultOf<typeof createUser>>> {
    return this.client.mutate({
      mutation: createUser,
      variables: { brand: BrandConfig.getBrand(), email, first, last, name, mobile },
    });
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
      variables: { email, pin: pin.replace(/\D/g, ""), device, host: "host" },
    });
  }

  saveToken(token: string, email: string, tokenId: string, _device?: string): void {
    const store = LocalStore.Instance;
    const earlier = store.getGlobalItem(StorageKeys.emailKey);
    // A link, or the form after a refused sign-in, can bring somebody else without a sign-out.
    if (earlier && earlier !== email) this.forgetPerson();
    store.setGlobalItem(StorageKeys.tokenHash, token);
    store.setGlobalItem(StorageKeys.emailKey, email);
    store.setGlobalItem(StorageKeys.tokenId, tokenId);
    store.setGlobalItem(StorageKeys.hasCredentials, "yes");
  }

  /** Trades the stored token for a session. */
  signIn(_kind = "token"): Promise<true> {
    return this.session.login(SessionCredentials.credentials());
  }

  /** Opens a new session if the server has given the present one up. Answers whether it had. */
  async renewIfExpired(): Promise<boolean> {
    return !(await this.isSessionValid()) && this.signIn();
  }

  reset(): void {
    LocalStore.Instance.clear();
  }

  /** Everything here is gone at once; the promise tells when the server has ended the session too. */
  signOut(): Promise<Response> {
    const headers = sessionHeaders();
    this.forgetPerson();
    return this.session.logout(headers);
  }

  test(): ReturnType<SessionEndpoint["test"]> {
    return this.session.test();
  }

  private forgetPerson(): void {
    this.reset();
    AsyncSocket.Instance.close();
    signedOut.send();
  }

  private get session(): SessionEndpoint {
    this.endpoint ??= new SessionEndpoint();
    return this.endpoint;
  }

  private async isSessionValid(): Promise<boolean> {
    try {
      const { data } = await this.client.query({ query: checkSession, fetchPolicy: "network-only" });
      return data.checkSession?.status === true;
    } catch (failure) {
      if (isUnauthorized(failure)) return false;
      throw failure;
    }
  }
}

function refuse(reason: "credentials" | "network"): Promise<never> {
  return Promise.reject({ result: false, reason } satisfies SessionCheck);
}

/** Whether a request failed because the server no longer knows the session that it carried. */
function isUnauthorized(failure: unknown): boolean {
  return (failure as { statusCode?: number }).statusCode === 401;
}
