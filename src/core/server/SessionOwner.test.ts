import { beforeEach, describe, expect, test, vi } from "vitest";
import { Platform } from "../support/platform/Platform";
import * as start from "../support/platform/startAnew";
import { LocalStore } from "../support/storage/LocalStore";
import * as lostWork from "../unfinished/lostWork";
import { AppContext } from "./AppContext";
import { AuthService } from "./AuthService";
import { currentSession } from "./currentSession";
import { departures } from "./departures";
import { type FakeRequest, fakePlatform } from "./fakePlatform";
import { GraphClient } from "./GraphClient";
import { graphql } from "./graphql";
import { ProfileService } from "./ProfileService";
import { Refusal } from "./Refusal";
import { SessionOwner } from "./SessionOwner";
import { SessionService } from "./SessionService";

const auth = AuthService.Instance;
const store = LocalStore.Instance;
const refused = () => new Response("", { status: 401 });
const ask = () => ProfileService.Instance.listNoCache();

/** What still tells the platform that somebody has left. */
const unconfirmed = () => store.keysFrom("departure:");

let sessions: string[];

/** Knows only the sessions that it opened, as a server does. */
function platformWith(open: () => Response) {
  return fakePlatform({
    profileAndOrgs: ({ headers }: FakeRequest) =>
      sessions.includes(headers.authorization ?? "")
        ? Response.json({ data: { profile: { id: "u1", name: "Ann" }, orgs: [] } })
        : refused(),
    "POST /session": open,
    "DELETE /session": {},
  });
}

function openSession(): Response {
  sessions.push(`session ${sessions.length + 1}`);
  return Response.json({}, { headers: { "Set-Authorization": sessions.at(-1)! } });
}

SessionOwner.Instance.start();

beforeEach(async () => {
  Platform.initialize("mobile");
  localStorage.clear();
  sessions = [];
  platformWith(openSession);
  SessionOwner.Instance.forget();
  auth.saveToken("secret", "ann@example.com", "token-1");
  await auth.signIn();
  store.setGlobalItem("sessionSettings:o1", "{}");
});

test.each([
  { told: "with a status", refuse: refused },
  { told: "by a gateway", refuse: () => new Response("<h1>Forbidden</h1>", { status: 403 }) },
  { told: "as any other no", refuse: () => Response.json({ data: null, errors: [{ message: "Who?" }] }) },
])("what comes too late for the session, told $told, is answered after one renewal", async ({ refuse }) => {
  sessions = [];
  const platform = platformWith(openSession);
  const answer = platform.answers.profileAndOrgs as (request: FakeRequest) => Response;
  platform.answers.profileAndOrgs = (request: FakeRequest) => {
    const reply = answer(request);
    return reply.ok ? reply : refuse();
  };
  platform.answers.checkSession = { checkSession: { status: false } };
  const answers = await Promise.all([ask(), ask(), ask()]);
  expect(answers.map(({ data }) => data.profile?.name)).toEqual(["Ann", "Ann", "Ann"]);
  expect(platform.named("POST /session")).toHaveLength(1);
});

test("a session that ends again within the minute is renewed, and a server that refuses all is left in peace", async () => {
  const platform = platformWith(openSession);
  platform.answers.checkSession = { checkSession: { status: false } };
  for (let end = 1; end <= 2; end += 1) {
    sessions = [];
    expect((await ask()).data.profile?.name).toBe("Ann");
    expect(platform.named("POST /session")).toHaveLength(end);
  }
  const watch = ProfileService.Instance.watch();
  const failed = vi.fn();
  const { unsubscribe } = watch.subscribe({ next: () => {}, error: failed });
  for (const refuse of [refused, () => Response.json({ errors: [{ message: "Who?" }] })]) {
    platform.answers.profileAndOrgs = refuse;
    for (let question = 1; question <= 10; question += 1) await ask().catch(() => {});
  }
  await vi.waitFor(() => expect(failed).toHaveBeenCalled());
  unsubscribe();
  expect(platform.named("POST /session").length).toBeLessThan(5);
});

test("whoever looks at a sleeping phone for a moment each hour gets a new session each time", async () => {
  const platform = platformWith(openSession);
  vi.useFakeTimers({ toFake: ["Date"] });
  for (let hour = 1; hour <= 6; hour += 1) {
    vi.setSystemTime(Date.now() + 3_600_000);
    sessions = [];
    expect((await ask()).data.profile?.name).toBe("Ann");
  }
  vi.useRealTimers();
  expect(platform.named("POST /session")).toHaveLength(6);
});

test("a no to a session that can't be renewed yet says nothing about what was sent", async () => {
  const platform = platformWith(() => new Response("", { status: 503 }));
  platform.answers.profileAndOrgs = () => Response.json({ data: null, errors: [{ message: "Who?" }] });
  platform.answers.checkSession = { checkSession: { status: false } };
  await expect(ask()).rejects.not.toBeInstanceOf(Refusal);
});

const runScript = graphql(`
  mutation invokeScript($org: Uuid!, $id: Uuid!) {
    invokeScript(org: $org, id: $id) {
      result
    }
  }
`);

test.each([
  {
    what: "a change whose answer lists no errors",
    operation: "updateProfile",
    send: () => ProfileService.Instance.updateProfile({ email: "ann@example.com" }),
    reply: { data: { updateProfile: true }, errors: [] },
  },
  {
    what: "a script that failed",
    operation: "invokeScript",
    send: () => GraphClient.Instance.mutate({ mutation: runScript, variables: { org: "o1", id: "s1" } }),
    reply: { data: null, errors: [{ message: "Line 12" }] },
  },
])("$what is sent once, though the session was renewed meanwhile", async ({ operation, send, reply }) => {
  const platform = platformWith(openSession);
  platform.answers.checkSession = { checkSession: { status: true } };
  let answer = () => {};
  platform.answers[operation] = () =>
    new Promise((resolve) => {
      answer = () => resolve(Response.json(reply));
    });
  const sent = send().catch((failure) => failure);
  await vi.waitFor(() => expect(platform.named(operation)).toHaveLength(1));
  await auth.signIn();
  platform.answers[operation] = () => Response.json(reply);
  answer();
  await sent;
  expect(platform.named(operation)).toHaveLength(1);
});

test("what one person sent isn't sent again in the name of the next", async () => {
  let refuse = () => {};
  const platform = platformWith(openSession);
  platform.answers.profileAndOrgs = () =>
    new Promise((resolve) => {
      refuse = () => resolve(refused());
    });
  const asked = ask();
  await vi.waitFor(() => expect(platform.named("profileAndOrgs")).toHaveLength(1));
  await auth.signOut();
  auth.saveToken("other secret", "bob@example.com", "token-2");
  await auth.signIn();
  refuse();
  await expect(asked).rejects.toThrow();
  expect(platform.named("profileAndOrgs")).toHaveLength(1);
});

test("a refused renewal ends the session, and what is stored waits for the person's return", async () => {
  sessions = [];
  const platform = platformWith(refused);
  await expect(Promise.all([ask(), ask()])).rejects.toThrow();
  expect(platform.named("POST /session")).toHaveLength(1);
  expect(currentSession.state).toMatchObject({ at: "ended", person: "ann@example.com" });
  auth.saveToken("renewed", "Ann@Example.com", "token-2");
  expect(store.getGlobalItem("sessionSettings:o1")).toBe("{}");
});

test("a no to a renewal ahead of time ends nothing while the session holds", async () => {
  platformWith(refused);
  await expect(auth.signIn()).rejects.toBeUndefined();
  expect((await ask()).data.profile?.name).toBe("Ann");
});

test("a server that fails to renew ends nothing", async () => {
  sessions = [];
  platformWith(() => new Response("", { status: 500 }));
  await expect(ask()).rejects.toThrow("The session could not be renewed");
  expect(currentSession.state.at).toBe("loading");
});

test("this tab follows what another one does with the session", () => {
  const anew = vi.spyOn(start, "startAnew").mockImplementation(() => {});
  const tell = () => window.dispatchEvent(new StorageEvent("storage"));
  AppContext.profile = { id: "u1", name: "Ann" };

  store.setGlobalItem("tokenHash", "renewed");
  tell();
  expect([AppContext.userName, anew.mock.calls.length]).toEqual(["Ann", 0]);

  store.setGlobalItem("email", "bob@example.com");
  tell();
  expect(anew).toHaveBeenCalledOnce();

  store.removeObject("hasCredentials");
  tell();
  expect([AppContext.userName, currentSession.state.at]).toEqual(["", "ended"]);
  // The other tab is at work on what is stored.
  expect(store.getGlobalItem("sessionSettings:o1")).toBe("{}");

  // The address that waits here for Bob is none for Cleo.
  store.setGlobalItem("email", "cleo@example.com");
  store.setGlobalItem("hasCredentials", "yes");
  tell();
  expect(anew).toHaveBeenCalledTimes(2);
});

test("a sign-out without network reaches the server once the line is back", async () => {
  const session = sessions.at(-1);
  fakePlatform({});
  await auth.signOut();
  expect(unconfirmed().map((key) => store.getGlobalItem(key))).toEqual([
    expect.not.stringContaining("secret"),
  ]);
  const platform = platformWith(openSession);
  window.dispatchEvent(new Event("online"));
  await vi.waitFor(() => expect(platform.named("DELETE /session")).toHaveLength(1));
  expect(platform.requests[0]!.headers.authorization).toBe(session);
  await vi.waitFor(() => expect(localStorage).toHaveLength(0));
});

test("a sign-out that an earlier version couldn't report reaches the server", async () => {
  const platform = platformWith(openSession);
  store.setObject("endedSessions", [{ Authorization: "earlier", "Refresh-Token": "none" }]);
  await departures.report();
  expect(platform.requests.map(({ operation, headers }) => [operation, headers.authorization])).toEqual([
    ["DELETE /session", "earlier"],
  ]);
  expect([store.isSetGlobal("endedSessions"), ...unconfirmed()]).toEqual([false]);
});

test.each([
  { status: 200, asked: 1 },
  { status: 200, body: "OK", asked: 1 },
  { status: 200, body: "<!DOCTYPE html><title>Back soon</title>", asked: 2 },
  { status: 401, asked: 1 },
  { status: 404, asked: 1 },
  { status: 503, asked: 2 },
])("a sign-out that the server answers with $status $body is sent $asked times", async (answer) => {
  const { status, body = "", asked } = answer;
  const platform = platformWith(openSession);
  platform.answers["DELETE /session"] = () => new Response(body, { status });
  await auth.signOut();
  // Nobody waits for it.
  auth.saveToken("other secret", "bob@example.com", "token-2");
  await auth.signIn();
  platform.answers["DELETE /session"] = {};
  window.dispatchEvent(new Event("online"));
  await vi.waitFor(() => expect(unconfirmed()).toEqual([]));
  expect(platform.named("DELETE /session")).toHaveLength(asked);
});

describe("a phone that gets somebody's messages", () => {
  const phone = (of: FakeRequest) => [of.operation, of.headers.authorization, of.variables.deviceToken];
  let platform: ReturnType<typeof fakePlatform>;

  beforeEach(() => {
    vi.stubGlobal("cordova", {});
    store.setGlobalItem("deviceToken", "push");
    store.setGlobalItem("recordId", "record-1");
    platform = platformWith(openSession);
    platform.answers.registerDevice = { registerDevice: "record-1" };
  });

  test("is taken from them before their session ends, also when the next one is signed in by then", async () => {
    platform.answers["DELETE /session"] = () => Promise.reject(new TypeError("Failed to fetch"));
    platform.answers.registerDevice = () => Promise.reject(new TypeError("Failed to fetch"));
    await auth.signOut();
    auth.saveToken("other secret", "bob@example.com", "token-2");
    await auth.signIn();
    platform.requests.length = 0;
    platform.answers["DELETE /session"] = {};
    platform.answers.registerDevice = { registerDevice: "record-1" };
    window.dispatchEvent(new Event("online"));
    await vi.waitFor(() => expect(unconfirmed()).toEqual([]));
    expect(platform.requests.map(phone)).toEqual([
      ["registerDevice", "session 1", ""],
      ["DELETE /session", "session 1", undefined],
    ]);
    expect(platform.requests[0]!.variables.recordId).toBe("record-1");
    expect(store.getGlobalItem("sessionToken")).toBe("session 2");
  });

  test.each([
    { server: "stumbles once", failures: 1, asked: 2 },
    { server: "always fails over it", failures: 100, asked: 10 },
  ])("is taken from them, and their session ends, where the server $server", async ({ failures, asked }) => {
    platform.answers.registerDevice = () =>
      platform.named("registerDevice").length > failures
        ? { registerDevice: "record-1" }
        : new Response("", { status: 500 });
    await auth.signOut();
    for (let tries = 1; tries <= 11; tries += 1) await departures.report();
    expect(platform.named("registerDevice")).toHaveLength(asked);
    expect(platform.named("DELETE /session")).toHaveLength(1);
    expect(unconfirmed()).toEqual([]);
  });

  test("is taken from them when they start over, though what they left here waits for them", async () => {
    vi.spyOn(lostWork, "findLostWork").mockResolvedValue([{ id: "1", kind: "message", writtenAt: 0 }]);
    await auth.reset();
    expect(currentSession.state).toMatchObject({ at: "ended", person: "ann@example.com" });
    await vi.waitFor(() => expect(unconfirmed()).toEqual([]));
    expect(platform.requests.map(phone)).toEqual([
      ["registerDevice", "session 1", ""],
      ["DELETE /session", "session 1", undefined],
    ]);
    expect(store.isSetGlobal("recordId")).toBe(false);
  });

  test("is taken from them after a registration that is still under way", async () => {
    let answer = () => {};
    platform.answers.registerDevice = () =>
      new Promise((resolve) => {
        answer = () => resolve({ registerDevice: "record-1" });
      });
    store.removeObject("recordId");
    const registered = ProfileService.Instance.updateDevice(Platform.deviceDescriptor()).catch(() => {});
    await vi.waitFor(() => expect(platform.named("registerDevice")).toHaveLength(1));
    const left = auth.signOut();
    await new Promise((resolve) => setTimeout(resolve));
    expect(platform.named("registerDevice")).toHaveLength(1);
    platform.answers.registerDevice = { registerDevice: "record-1" };
    answer();
    await Promise.all([registered, left]);
    const last = platform.named("registerDevice").at(-1)!;
    expect([...phone(last), last.variables.recordId]).toEqual([
      "registerDevice",
      "session 1",
      "",
      "record-1",
    ]);
  });
});

describe("a cookie that several hosts share", () => {
  let person: string;
  let platform: ReturnType<typeof fakePlatform>;

  const look = (isInFront: boolean) => {
    vi.spyOn(document, "hasFocus").mockReturnValue(isInFront);
    window.dispatchEvent(new Event(isInFront ? "focus" : "blur"));
  };
  const openSession = ({ variables }: FakeRequest) => {
    person = variables.email;
    return {};
  };

  beforeEach(() => {
    Platform.initialize("web");
    person = "bob@example.com";
    platform = fakePlatform({
      cookiePerson: () => ({ profile: { email: person } }),
      "POST /session": openSession,
      "DELETE /session": {},
      profileAndOrgs: () => ({ profile: { id: "u1", name: person }, orgs: [] }),
    });
  });

  test("is for the person of the window in front", async () => {
    look(false);
    const asked = ask();
    await vi.waitFor(() => expect(platform.named("cookiePerson")).toHaveLength(1));
    expect(person).toBe("bob@example.com");

    look(true);
    expect((await asked).data.profile?.name).toBe("ann@example.com");
    await ask();
    expect(platform.named("cookiePerson")).toHaveLength(1);
  });

  test.each([
    { whose: "the person's own", profile: { email: "Ann@example.com" }, isIn: true },
    { whose: "their own under another address", profile: { id: "u1", email: "ann@new.example" }, isIn: true },
    { whose: "their own without an address", profile: { id: "u1", email: null }, isIn: true },
    { whose: "somebody's at another host", profile: { id: "u2", email: "bob@example.com" }, isIn: false },
  ])("is asked for anew at the start only where it isn't the person's: $whose", async ({ profile, isIn }) => {
    look(true);
    await SessionService.Instance.reloadOrgs();
    AppContext.profile = {};
    platform.requests.length = 0;
    platform.answers.cookiePerson = { profile };
    platform.answers.checkSession = { checkSession: { status: true } };
    platform.answers["POST /session"] = refused;
    expect(await auth.checkSession()).toMatchObject({ result: isIn });
    expect(platform.named("POST /session")).toHaveLength(isIn ? 0 : 1);
  });

  test("is looked at before its first use by a window that opened behind another", async () => {
    look(false);
    const ofThatWindow = "./sharedCookie?another";
    const { sharedCookie } = await import(ofThatWindow);
    const renew = vi.fn();
    const held = sharedCookie.hold(renew);
    await vi.waitFor(() => expect(platform.named("cookiePerson")).toHaveLength(1));
    look(true);
    await held;
    expect(renew).toHaveBeenCalledOnce();
  });

  test("is still its person's own once they have another e-mail address", async () => {
    look(true);
    await auth.signIn();
    person = "ann@new.example";
    AppContext.profile = { id: "u1", email: person };
    look(false);
    look(true);
    expect((await ask()).data.profile?.name).toBe(person);
    expect(platform.named("POST /session")).toHaveLength(1);
  });

  test("that has run out is renewed, with whichever status the server tells of it", async () => {
    const ended = () => new Response('{"error":"Who?"}', { status: 403 });
    Object.assign(platform.answers, { cookiePerson: ended, profileAndOrgs: ended });
    platform.answers.checkSession = { checkSession: { status: false } };
    platform.answers["POST /session"] = (request: FakeRequest) => {
      platform.answers.profileAndOrgs = () => ({ profile: { id: "u1", name: person }, orgs: [] });
      return openSession(request);
    };
    look(false);
    look(true);
    expect((await ask()).data.profile?.name).toBe("ann@example.com");
  });

  test("stays with the next window when this one is left while its session starts", async () => {
    platform.answers["POST /session"] = ({ signal }: FakeRequest) =>
      new Promise((_, reject) => signal!.addEventListener("abort", reject));
    look(false);
    look(true);
    const asked = ask();
    await vi.waitFor(() => expect(platform.named("POST /session")).toHaveLength(1));
    look(false);
    platform.answers["POST /session"] = openSession;
    await new Promise((resolve) => setTimeout(resolve));
    expect(platform.named("POST /session")).toHaveLength(1);
    look(true);
    expect((await asked).data.profile?.name).toBe("ann@example.com");
  });

  test.each([undefined, "ann@new.example"])(
    "ends with its person's sign-out by one request, where their address is now %s",
    async (email) => {
      look(true);
      await auth.signIn();
      AppContext.profile = { id: "u1", email };
      person = email ?? person;
      const opened = platform.named("POST /session").length;
      await auth.signOut();
      expect(platform.named("DELETE /session")).toMatchObject([{ credentials: "include" }]);
      expect(platform.named("POST /session")).toHaveLength(opened);
    },
  );

  test.each([
    { who: "somebody else is signed in here", next: "bob@example.com" },
    { who: "the same person is back", next: "ann@example.com" },
    { who: "it names the person at another host", next: undefined },
  ])("doesn't end for a sign-out that is heard when $who", async ({ next }) => {
    look(true);
    await auth.signIn();
    platform.answers["DELETE /session"] = () => new Response("", { status: 503 });
    await auth.signOut();
    person = "bob@example.com";
    if (next) {
      auth.saveToken("other secret", next, "token-2");
      await auth.signIn();
    }
    const refusals = platform.named("DELETE /session").length;
    platform.answers["DELETE /session"] = {};
    window.dispatchEvent(new Event("online"));
    await vi.waitFor(() => expect(unconfirmed()).toEqual([]));
    expect(platform.named("DELETE /session")).toHaveLength(refusals);
  });
});

test("nobody takes a signed-in person's place before they agree", async () => {
  const owner = SessionOwner.Instance;
  const answer = async (email: string, isWanted: boolean) => {
    const admitted = owner.admit(email);
    expect(owner.question).toMatchObject({ from: "ann@example.com", to: email, isSignedIn: true });
    owner.question!.decide(isWanted);
    return admitted;
  };
  expect(await owner.admit("Ann@example.com")).toBe(true);
  expect(await answer("bob@example.com", false)).toBe(false);
  expect(await answer("bob@example.com", true)).toBe(true);
  expect(owner.question).toBeUndefined();
});
