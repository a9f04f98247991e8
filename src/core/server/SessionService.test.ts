import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import type { MenuEntry } from "../../shell/routes/MenuEntry";
import { Platform } from "../support/platform/Platform";
import { LocalStore } from "../support/storage/LocalStore";
import { AppContext } from "./AppContext";
import { fakePlatform } from "./fakePlatform";
import { GraphClient } from "./GraphClient";
import { renewMembership } from "./membership";
import { navigationSlot } from "./navigationSlot";
import { OrgSettings } from "./OrgSettings";
import type { OrgSessionData } from "./orgSessionDocument";
import { SessionService } from "./SessionService";
import { orgStarted, requestRefused, sessionLoaded, signedOut } from "./sessionEvents";

const service = SessionService.Instance;

const leadingOn = (entry: MenuEntry) => ({ ...entry, valid: true, path: `/o/${entry.target}` });

navigationSlot.fill({
  defaultMenus: {
    start: { target: "chat" },
    mobile: { primary: [{ target: "channels" }], options: { start: { index: 0 } } },
    web: { primary: [{ target: "stream" }], options: { start: { target: "stream" } } },
  } as never,
  pathResolver: {
    pathFromTarget: (target: string) => `/o/${target}`,
    map: (entries: MenuEntry[] = []) => entries.map(leadingOn),
    processEntry: leadingOn,
  },
});

const menu = (document: object | string) => [
  { document: typeof document === "string" ? document : JSON.stringify(document) },
];
const orgData = (id: string, more: object = {}) =>
  ({
    org: [{ id, name: `Org ${id}`, options: JSON.stringify({ settings: { week: id } }), title: `T${id}` }],
    groupsByUserId: [{ id: "g", handle: `team-${id}`, name: "Team" }],
    menu: [],
    ...more,
  }) as unknown as OrgSessionData;

function platformWith(orgs: string[] | null, answerOrg: (id: string) => unknown = (id) => orgData(id)) {
  return fakePlatform({
    profileAndOrgs: {
      profile: { __typename: "ProfileRecord", id: "u1", name: "Ann" },
      orgs: orgs?.map((id) => ({ __typename: "OrgRecord", id, name: `Org ${id}` })) ?? null,
    },
    userSessionQuery: ({ variables }: { variables: { org: string } }) => answerOrg(variables.org),
  });
}

beforeEach(() => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  Platform.initialize("mobile");
  signedOut.send();
  localStorage.clear();
});

afterEach(() => signedOut.send());

describe("loading a session", () => {
  test.each([
    { when: "none was open", stored: undefined, orgs: ["a", "b"], opens: "b" },
    { when: "it was open last", stored: "a", orgs: ["a", "b"], opens: "a" },
    { when: "the last one is no longer theirs", stored: "x", orgs: ["a", "b"], opens: "b" },
    { when: "they belong to none", stored: undefined, orgs: [], opens: "error" },
  ])("opens org $opens when $when", async ({ stored, orgs, opens }) => {
    platformWith(orgs, (id) => (id === "error" ? new Response("", { status: 400 }) : orgData(id)));
    if (stored) service.setOrg(stored);
    const loaded: string[] = [];
    const leave = sessionLoaded.listen((org) => loaded.push(org));
    await service.loadSession();
    leave();
    expect(loaded).toEqual([opens]);
    expect([AppContext.orgId, GraphClient.Instance.org]).toEqual([opens, opens]);
    expect(LocalStore.Instance.getGlobalItem("orgId")).toBe(opens);
  });

  test.each([
    { when: "they left for another", orgs: ["b"], opens: "b", tells: { ended: "Org a", joined: "Org b" } },
    { when: "it was their only one", orgs: [], opens: "error", tells: { ended: "Org a" } },
    { when: "no list of orgs comes any more", orgs: null, opens: "error", tells: { ended: "Org a" } },
    { when: "they have joined another", orgs: ["a", "b"], opens: "a", tells: { joined: "Org b" } },
    { when: "they were moved", orgs: ["a"], groups: ["h"], opens: "a", tells: { hasNewGroups: true } },
    { when: "nothing has changed", orgs: ["a"], opens: "a", tells: {} },
  ])("a renewed membership opens $opens when $when", async ({ orgs, groups = ["g"], opens, tells }) => {
    platformWith(["a"]);
    await service.loadSession();
    const groupsByUserId = groups.map((id) => ({ id, handle: id, name: id }));
    platformWith(orgs, (id) => (id === "error" ? { errors: [] } : orgData(id, { groupsByUserId })));
    const untold = { ended: undefined, joined: undefined, hasNewGroups: false };
    expect(await renewMembership()).toEqual({ ...untold, ...tells });
    expect([AppContext.orgId, service.hasOrg]).toEqual([opens, opens !== "error"]);
  });

  test("groups of another org that was opened meanwhile are no new ones", async () => {
    platformWith(["a", "b"], (id) => orgData(id, { groupsByUserId: [{ id, handle: id, name: id }] }));
    await service.loadSession();
    const renewal = renewMembership();
    await service.loadOrg({ id: "a" });
    expect(await renewal).toEqual({ ended: undefined, joined: undefined, hasNewGroups: false });
  });

  test("an answer without the org counts as a no, and is asked for anew by whoever tries again", async () => {
    platformWith(["a"]);
    await service.loadSession();
    platformWith(["b"], () => orgData("a", { org: [] }));
    const suspect = vi.fn();
    const leave = requestRefused.listen(suspect);
    await service.renewOrg();
    leave();
    expect(suspect).toHaveBeenCalled();
    platformWith(["a"]);
    await service.loadOrg({ id: "a" });
    expect(service.hasOrg).toBe(true);
  });

  test("the next start opens the org that was opened last in any window, not the one that was read last", async () => {
    platformWith(["a", "b"]);
    await service.loadOrg({ id: "a" });
    LocalStore.Instance.setGlobalItem("orgId", "b");
    await service.renewOrg();
    expect(LocalStore.Instance.getGlobalItem("orgId")).toBe("b");
  });

  test("rejects without a value when the profile can't be read", async () => {
    fakePlatform({});
    await expect(service.loadSession()).rejects.toBeUndefined();
  });

  test("shows a known org at once and refreshes it half a minute later, from the server", async () => {
    const platform = platformWith(["a"]);
    await service.loadOrg({ id: "a" });
    const asked = platform.requests.length;
    await service.loadOrg({ id: "a" });
    expect(platform.requests).toHaveLength(asked);
    platform.answers.userSessionQuery = () => orgData("a", { labels: [{ id: "l", name: "New" }] });
    await vi.advanceTimersByTimeAsync(30_000);
    await vi.waitFor(() => expect(service.getLabels()).toHaveLength(1));
  });

  test("an org that can't be read is asked for again until it answers", async () => {
    const platform = platformWith(["a"], () => new Response("", { status: 500 }));
    await service.loadSession();
    await vi.advanceTimersByTimeAsync(60_000);
    expect(platform.named("userSessionQuery")).toHaveLength(3);
    platform.answers.userSessionQuery = () => orgData("a");
    await vi.advanceTimersByTimeAsync(30_000);
    await vi.waitFor(() => expect(AppContext.orgName).toBe("Org a"));
    await vi.advanceTimersByTimeAsync(600_000);
    expect(platform.named("userSessionQuery")).toHaveLength(4);
  });

  test("a switch to an org that can't be read leaves the one that was open", async () => {
    platformWith(["a", "b"], (id) => (id === "a" ? orgData("a") : new Response("", { status: 500 })));
    await service.loadOrg({ id: "a" });
    await service.loadOrg({ id: "b" });
    expect([AppContext.orgId, AppContext.orgName, GraphClient.Instance.org]).toEqual(["a", "Org a", "a"]);
    expect(LocalStore.Instance.getGlobalItem("orgId")).toBe("a");
  });

  test.each([
    { when: "another was opened", isBack: false },
    { when: "somebody went back to the open one", isBack: true },
  ])("an answer for an org is kept, but not shown, when $when meanwhile", async ({ isBack }) => {
    let answerA = (_data: unknown) => {};
    const answer = new Promise((resolve) => (answerA = resolve));
    platformWith(["a", "b"], (id) => (id === "a" ? answer : orgData(id)));
    if (isBack) await service.loadOrg({ id: "b" });
    const first = service.loadOrg({ id: "a" });
    if (isBack) service.stayInOrg();
    else await service.loadOrg({ id: "b" });
    answerA(orgData("a"));
    await first;
    expect([AppContext.orgId, AppContext.orgName]).toEqual(["b", "Org b"]);
    expect(SessionService.cache("a")).toBeDefined();
  });

  test("of two answers for one org the newer stays", async () => {
    const answers: ((answer: object) => void)[] = [];
    fakePlatform({ userSessionQuery: () => new Promise((resolve) => answers.push(resolve)) });
    SessionService.save("a", orgData("a"));
    await service.loadOrg({ id: "a" });
    const first = service.renewOrg();
    await vi.waitFor(() => expect(answers).toHaveLength(1));
    const second = service.renewOrg();
    await vi.waitFor(() => expect(answers).toHaveLength(2));
    answers[1]!({ org: [{ id: "a", name: "new" }] });
    await second;
    answers[0]!({ org: [{ id: "a", name: "old" }] });
    await first;
    expect(AppContext.orgName).toBe("new");
  });

  test("the next org replaces everything of the one before, also by nothing", async () => {
    platformWith(["a", "b"], (id) =>
      id === "a" ? orgData("a") : { org: [{ id: "b", name: "B", options: "{}" }] },
    );
    await service.loadOrg({ id: "a" });
    expect([AppContext.title, OrgSettings.setting("week", ""), AppContext.groups]).toEqual([
      "Ta",
      "a",
      ["team-a"],
    ]);
    await service.loadOrg({ id: "b" });
    expect([AppContext.title, AppContext.options, AppContext.groups]).toEqual(["", {}, []]);
  });

  test("nothing comes back after sign-out", async () => {
    let answer = (_data: unknown) => {};
    const platform = platformWith(["a"], () => new Promise((resolve) => (answer = resolve)));
    SessionService.save("b", orgData("b"));
    await service.loadOrg({ id: "b" });
    const loading = service.loadSession();
    await vi.waitFor(() => expect(platform.named("userSessionQuery")).toHaveLength(1));
    signedOut.send();
    localStorage.clear();
    answer(orgData("a"));
    await expect(loading).rejects.toBeUndefined();
    await vi.advanceTimersByTimeAsync(60_000);
    expect(platform.named("userSessionQuery")).toHaveLength(1);
    expect([service.getOrgList(), service.getGroups(), AppContext.orgId]).toEqual([[], [], ""]);
    expect(localStorage).toHaveLength(0);
  });

  test.each([
    { record: '{"data":{}}', used: false },
    { record: '{"ver":0,"data":{}}', used: false },
    { record: '{"ver":2,"data":{}}', used: true },
    { record: "no json", used: false },
  ])("a cache record $record is used: $used", ({ record, used }) => {
    LocalStore.Instance.setGlobalItem("sessionSettings:a", record);
    expect(SessionService.cache("a") !== undefined).toBe(used);
  });
});

describe("menus", () => {
  const authored = {
    menu: [{ target: "wiki", options: { name: "help" } }, null],
    buttons: [{ target: "chat" }, { target: "page", runtime: "own", options: { id: "1" } }],
    options: { start: {} },
  };

  test.each([
    { target: "mobile", primary: ["channels", "page"], secondary: ["wiki"], home: "/o/channels" },
    { target: "web", primary: ["wiki"], secondary: ["chat", "page"], home: "/o/chat" },
  ] as const)("on the $target target", ({ target, primary, secondary, home }) => {
    Platform.initialize(target);
    service.processData(orgData("a", { menu: menu(authored) }));
    const navigation = service.getNavigation()!;
    expect(navigation.primary?.map((entry) => entry.target)).toEqual(primary);
    expect(navigation.secondary?.map((entry) => entry.target)).toEqual(secondary);
    expect(service.getNavigationOptions(target === "web" ? "p0" : "s0")).toEqual({ name: "help" });
    expect(service.getNavigationOptions("own")).toEqual({});
    expect(service.getNavigationOptions("", { none: true })).toEqual({ none: true });
    expect([service.goHome(), service.startPage]).toEqual([home, home]);
  });

  test("what a screen was given stays when the org is refreshed", () => {
    const key = service.setNavigationOptions({ script: "7" });
    service.processData(orgData("a", { menu: menu(authored) }));
    expect(service.getNavigationOptions(key)).toEqual({ script: "7" });
  });

  test("the start page can be a place in the menu", () => {
    service.processData(orgData("a", { menu: menu({ ...authored, options: { start: { index: 1 } } }) }));
    expect([service.goHome(), service.startPage]).toEqual(["/o/page", "/o/page"]);
  });

  test("an entry is for everybody unless it says for whom in the words for that", () => {
    const list = [
      { name: "true", visible: true },
      { name: "false", visible: false },
      { name: "list", platform: ["ios", "android"] },
      { name: "word", visible: "admin" },
    ];
    service.processData(orgData("a", { shortcut: menu({ list }) }));
    expect(service.getRecipe()).toMatchObject([
      { name: "true", visible: "all" },
      { name: "list", platform: "all" },
      { name: "word", visible: "admin" },
    ]);
  });

  test("an unreadable document gives the default menu, also after the org was refreshed", () => {
    for (const _time of [1, 2]) {
      service.processData(orgData("a", { menu: menu("{") }));
      expect(service.getNavigation()?.primary).toEqual([{ target: "channels", runtime: "p0" }]);
    }
  });
});

test("subscribers of an org's start run in order, and a failing one stops none", () => {
  const order: string[] = [];
  const leave = [
    orgStarted.listen((org) => order.push(`first ${org}`)),
    orgStarted.listen(() => {
      throw new Error("broken");
    }),
    orgStarted.listen(() => order.push("last")),
  ];
  AppContext.orgId = "a";
  service.processData(orgData("a"));
  for (const stop of leave) stop();
  expect(order).toEqual(["first a", "last"]);
});
