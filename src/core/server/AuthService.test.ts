import { beforeEach, describe, expect, test, vi } from "vitest";
import { BrandConfig } from "../support/brand/BrandConfig";
import { Platform } from "../support/platform/Platform";
import { LocalStore } from "../support/storage/LocalStore";
import { AppContext } from "./AppContext";
import { AuthService } from "./AuthService";
import { currentSession } from "./currentSession";
import { fakePlatform } from "./fakePlatform";

const opened = () =>
  Response.json({}, { headers: { "Set-Authorization": "session", "Set-Refresh-Token": "refresh" } });
const valid = { checkSession: { message: "", status: true, statusCode: 200 } };
const refusedOnce = () => {
  const answers = [new Response("", { status: 401 })];
  return () => answers.pop() ?? Response.json({ data: valid });
};
const expired = { checkSession: { message: "expired", status: false, statusCode: 401 } };

const auth = AuthService.Instance;
const stored = (key: string) => LocalStore.Instance.getGlobalItem(key);

beforeEach(() => {
  Platform.initialize("mobile");
  localStorage.clear();
  currentSession.take("left");
  auth.saveToken("secret", "ann@example.com", "token-1");
});

describe("the check of a stored session", () => {
  test.each([
    { when: "the session holds", check: valid, login: opened, result: true, at: "loading", logins: 0 },
    { when: "only the token holds", check: expired, login: opened, result: true, at: "loading", logins: 1 },
    {
      when: "the session is refused with 401",
      check: refusedOnce(),
      login: opened,
      result: true,
      at: "loading",
      logins: 1,
    },
    {
      when: "the token is refused",
      check: expired,
      login: () => new Response("{}", { status: 401 }),
      result: false,
      at: "ended",
      logins: 1,
    },
    {
      when: "the server fails with a readable answer",
      check: expired,
      login: () => new Response("{}", { status: 500 }),
      result: false,
      at: "checking",
      logins: 1,
    },
  ])("resolves with $result when $when", async ({ check, login, result, at, logins }) => {
    const platform = fakePlatform({ checkSession: check, "POST /session": login });
    expect(await auth.checkSession()).toMatchObject({ result });
    expect(currentSession.state.at).toBe(at);
    expect(platform.named("POST /session")).toHaveLength(logins);
  });

  test("rejects without credentials before it asks, and without network after", async () => {
    const platform = fakePlatform({});
    await expect(auth.checkSession()).rejects.toEqual({ result: false, reason: "network" });
    currentSession.take("left");
    await expect(auth.checkSession()).rejects.toEqual({ result: false, reason: "credentials" });
    expect(platform.requests).toHaveLength(1);
  });

  test("asks the server each time", async () => {
    const platform = fakePlatform({ checkSession: valid });
    await auth.checkSession();
    platform.answers.checkSession = expired;
    platform.answers["POST /session"] = () => new Response("{}", { status: 401 });
    expect(await auth.checkSession()).toEqual({ result: false, reason: "auth" });
    expect(currentSession.state.at).toBe("ended");
  });
});

describe("signing in and out", () => {
  test("a PIN goes out as its digits", async () => {
    const platform = fakePlatform({
      checkPinCode: { checkPinCode: { token: "t", tokenId: "i", result: true } },
    });
    await auth.checkPinCode("ann@example.com", " 12-3 4", "device");
    expect(platform.requests[0]!.variables.pin).toBe("1234");
  });

  test("trades the token for a session that later requests carry", async () => {
    const platform = fakePlatform({ "POST /session": opened });
    await auth.signIn("token");
    expect(platform.requests[0]!.variables).toEqual({
      email: "ann@example.com",
      password: "secret",
      uid: "token-1",
      credential: "Token",
      transport: "headers",
    });
    expect([stored("sessionToken"), stored("sessionRefresh")]).toEqual(["session", "refresh"]);
  });

  test("ends the session on the server and leaves nothing of the person behind", async () => {
    const platform = fakePlatform({ "POST /session": opened, "DELETE /session": {} });
    await auth.signIn();
    AppContext.profile = { id: "u1", name: "Ann" };
    auth.setOrgId("o1");
    AppContext.wizardComplete = true;
    LocalStore.Instance.setOrgItem("lastChannel", "c1");
    LocalStore.Instance.setGlobalItem("locale", "de");

    await auth.signOut();
    expect(platform.requests.at(-1)).toMatchObject({
      method: "DELETE",
      headers: { authorization: "session", "refresh-token": "refresh" },
    });
    expect(auth.hasCredentials()).toBe(false);
    expect(auth.getOrgId()).toBe("");
    expect(AppContext.profile).toEqual({});
    const left = Object.keys(localStorage).map((key) => key.replace(/.*-/, ""));
    expect(left.sort()).toEqual(["locale", "wizardComplete:u1"]);
  });

  test("the profile wizard greets the next person, but not again the one who has completed it", async () => {
    fakePlatform({ "DELETE /session": {} });
    AppContext.profile = { id: "u1" };
    AppContext.wizardComplete = true;
    await auth.signOut();
    // Kept by an earlier version.
    LocalStore.Instance.setGlobalItem("wizardComplete:u3:o1", "true");
    const isAsked = (id: string) => !BrandConfig.isWizardComplete({ id });
    expect(["u1", "u2", "u3"].map(isAsked)).toEqual([false, true, false]);
  });

  test("somebody else who signs in without a sign-out finds nothing of the person before", () => {
    AppContext.profile = { id: "u1", name: "Ann" };
    LocalStore.Instance.setGlobalItem("sessionSettings:o1", "{}");
    auth.saveToken("renewed", "ann@example.com", "token-2");
    expect(stored("sessionSettings:o1")).toBe("{}");
    auth.saveToken("other", "bob@example.com", "token-3");
    expect([stored("sessionSettings:o1"), AppContext.userName]).toEqual(["", ""]);
    expect([stored("tokenHash"), stored("email")]).toEqual(["other", "bob@example.com"]);
  });

  test("a renewal that is answered after sign-out opens nothing", async () => {
    let answer = (_response: Response) => {};
    const platform = fakePlatform({
      "POST /session": () => new Promise<Response>((resolve) => (answer = resolve)),
      "DELETE /session": {},
    });
    const renewal = auth.signIn();
    await vi.waitFor(() => expect(answer.length).toBe(1));
    platform.answers["POST /session"] = opened;
    await auth.signOut();
    answer(opened());
    await expect(renewal).rejects.toBe(false);
    expect(stored("sessionToken")).toBe("");
  });
});
