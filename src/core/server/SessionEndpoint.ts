import { BrandConfig } from "../support/brand/BrandConfig";
import { Log } from "../support/Log";
import type { DeviceDescriptor } from "../support/platform/DeviceDescriptor";
import { Platform } from "../support/platform/Platform";
import { LocalStore } from "../support/storage/LocalStore";
import { StorageKeys } from "../support/storage/StorageKeys";
import { GraphClient } from "./GraphClient";
import { instanceOf } from "./instanceOf";
import { registerDevice } from "./ProfileService";
import { isPage, isPassing } from "./Refusal";
import type { SessionCredentials } from "./SessionCredentials";

const asJson = { "Content-Type": "application/json; charset=UTF-8" };

/** Signing in must not wait for ever on a network that went away. */
const longestRequest = 60_000;

const refreshToken = (headers: Headers) => headers.get("Set-Refresh-Token") ?? "none";

/** Of somebody who has signed out. A cookie can name the next person by then, so it stays out of what headers name. */
const lastRequest = (headers?: Record<string, string>): RequestInit => ({
  headers,
  credentials: headers ? "omit" : "include",
  // They may close the page at once.
  keepalive: true,
  signal: AbortSignal.timeout(longestRequest),
});

/** Whatever the server says no to is over. It has to be asked again where it could not say. */
async function settled(asked: Promise<Response>): Promise<void> {
  const answer = await asked;
  const { ok, status } = answer;
  const isOpen = status >= 500 || (status !== 401 && isPassing(status));
  if (isOpen || (ok && isPage(await answer.text()))) {
    throw Object.assign(new Error(`Not confirmed: ${status}`), { statusCode: ok ? undefined : status });
  }
}

/** The REST address where a sign-in token is traded for a session. */
export class SessionEndpoint {
  private readonly address = `${BrandConfig.getRestServer()}/session`;

  static get Instance(): SessionEndpoint {
    return instanceOf(SessionEndpoint);
  }

  /** Rejects with false when the server can't be reached or fails, without a value when it refuses the token. */
  async login(credentials: SessionCredentials, request = new AbortController()): Promise<true> {
    setTimeout(() => request.abort(), longestRequest);
    const response = await this.post(credentials, request.signal);
    // Whoever signed out while the server was answering stays signed out.
    if (credentials.password !== LocalStore.Instance.getGlobalItem(StorageKeys.tokenHash)) {
      return Promise.reject(false);
    }
    if (response.status === 401) {
      Log.error("Authentication failed");
      return Promise.reject();
    }
    if (!response.ok) {
      Log.error(`login failure: ${response.status} ${response.statusText}`);
      return Promise.reject(false);
    }
    this.keepSession(response.headers);
    GraphClient.Instance.refresh();
    return response.json().then(
      () => true as const,
      () => Promise.reject(false),
    );
  }

  /** What the server knows about the session that this request carries. */
  async test(): Promise<{ meta?: { session?: unknown } } | undefined> {
    try {
      const response = await fetch(this.address, {
        headers: asJson,
        credentials: Platform.credentialSetting(),
        signal: AbortSignal.timeout(longestRequest),
      });
      return await response.json();
    } catch (failure) {
      Log.error("Error with auth test");
      Log.error(failure);
    }
  }

  /** Ends the session that the headers name, else that of the cookie. */
  logout(headers?: Record<string, string>): Promise<void> {
    return settled(fetch(this.address, { method: "DELETE", ...lastRequest(headers) }));
  }

  /** Registers a device for whom the headers name. */
  async registerDevice(device: DeviceDescriptor, headers: Record<string, string>): Promise<void> {
    const { requestBody } = await import("./GraphEndpoint");
    const asked = fetch(`${BrandConfig.getRestServer()}/user/graphql`, {
      method: "POST",
      body: requestBody(registerDevice, device),
      ...lastRequest({ ...headers, "Content-Type": "application/json" }),
    });
    await settled(asked);
  }

  private async post(credentials: SessionCredentials, signal: AbortSignal): Promise<Response> {
    try {
      return await fetch(this.address, {
        method: "POST",
        headers: asJson,
        credentials: Platform.credentialSetting(),
        body: JSON.stringify(credentials),
        signal,
      });
    } catch (failure) {
      Log.info("login failure: fetch");
      Log.info(failure);
      return Promise.reject(false);
    }
  }

  private keepSession(headers: Headers): void {
    const session = headers.get("Set-Authorization");
    if (session) {
      LocalStore.Instance.setGlobalItem(StorageKeys.sessionToken, session);
      LocalStore.Instance.setGlobalItem(StorageKeys.sessionRefresh, refreshToken(headers));
    } else {
      Log.error("No session information available from headers.");
      Log.error(`Running as ${Platform.asName}`);
    }
  }
}
