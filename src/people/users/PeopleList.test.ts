import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { type FakeRequest, fakePlatform } from "../../core/server/fakePlatform";
import { EventBus } from "../../core/support/events/EventBus";
import { fakeUsers } from "./fakeUsers";
import { GroupMembershipService } from "./GroupMembershipService";
import { loadUser } from "./loadUser";
import { PeopleStore } from "./PeopleStore";

beforeEach(() => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date"] });
  vi.spyOn(console, "error").mockImplementation(() => {});
});
afterEach(() => PeopleStore.clear());

test("everybody arrives in pages, also after a broken line, and again after a change", async () => {
  let people = ["Ada", "Ben", "Cleo"];
  let isBroken = true;
  const platform = fakePlatform({
    // A page has one person here.
    users: ({ variables: { after } }: FakeRequest) => {
      const position = Number(after ?? 0);
      if (position === 1 && isBroken) throw new TypeError("No line");
      const hasNextPage = position + 1 < people.length;
      const [name] = people.slice(position);
      return fakeUsers([{ id: name!, name }], { hasNextPage, endCursor: String(position + 1) });
    },
  });
  const list = PeopleStore.list({ query: "Following as current" });
  const names = () => list.state.users.map(({ name }) => name);
  const leave = list.subscribe(() => {});
  await vi.advanceTimersByTimeAsync(10);
  expect(names()).toEqual(["Ada"]);
  expect(list.state).toMatchObject({ isComplete: false, isLoading: false, error: expect.anything() });

  isBroken = false;
  await vi.advanceTimersByTimeAsync(60_000);
  expect(names()).toEqual(people);
  expect(list.state).toMatchObject({ isComplete: true, error: undefined });
  expect(platform.named("users").filter(({ variables }) => !variables.after)).toHaveLength(1);

  for (const what of [undefined, "following"] as const) {
    people = ["Ada", `after news of ${what}`];
    EventBus.sendImmediately(EventBus.SystemUserListRefresh, what);
    await vi.advanceTimersByTimeAsync(10);
    expect(names()).toEqual(people);
  }
  leave();
});

test("a list that the server leaves out is an empty one", async () => {
  fakePlatform({ users: { users: null } });
  const list = PeopleStore.list({ query: "given groups [members]" });
  list.subscribe(() => {})();
  await vi.advanceTimersByTimeAsync(10);
  expect(list.state).toMatchObject({ users: [], isComplete: true, error: undefined });
});

test.each([
  { how: "opened again", isLeft: true },
  { how: "still open for whoever comes back", isLeft: false },
])("a list that is $how is there at once, and brings who has joined since", async ({ isLeft }) => {
  const people = [{ id: "ada", name: "Ada" }];
  fakePlatform({ users: () => fakeUsers(people) });
  const list = PeopleStore.list({ query: "given groups [members]" });
  const leave = list.subscribe(() => {});
  if (isLeft) leave();
  await vi.advanceTimersByTimeAsync(60_000);
  people.push({ id: "ben", name: "Ben" });
  if (isLeft) list.subscribe(() => {});
  else document.dispatchEvent(new Event("visibilitychange"));
  expect(list.state.users).toHaveLength(1);
  await vi.advanceTimersByTimeAsync(10);
  expect(list.state.users).toHaveLength(2);
});

test("whoever is taken out of a list leaves it without a new reading, and stays when the server says no", async () => {
  let isRefused = false;
  const platform = fakePlatform({
    adminUsers: fakeUsers([
      { id: "ada", name: "Ada" },
      { id: "ben", name: "Ben" },
    ]),
    removeGroupMembership: () => ({ removeGroupMembership: { result: !isRefused } }),
  });
  const list = PeopleStore.list({ query: "given groups [members]", admin: true });
  const leave = list.subscribe(() => {});
  const remove = (id: string) =>
    list.remove(id, () => GroupMembershipService.Instance.removeGroupUser(id, "members"));
  await vi.advanceTimersByTimeAsync(10);
  await remove("ada");
  await vi.advanceTimersByTimeAsync(10);
  expect(list.state.users).toMatchObject([{ id: "ben" }]);
  expect(platform.named("adminUsers")).toHaveLength(1);

  isRefused = true;
  await expect(remove("ben")).rejects.toThrow();
  await vi.advanceTimersByTimeAsync(10);
  expect(list.state.users).toMatchObject([{ id: "ben" }]);
  leave();
});

test("a list that is drawn beside another one is still the same when it is drawn again", () => {
  const list = PeopleStore.list({ query: "all users" });
  PeopleStore.list({ query: "given groups [members]" });
  expect(PeopleStore.list({ query: "all users" })).toBe(list);
});

test("what another org says of somebody, and comes late, stays out of this one's lists", async () => {
  const of = (title: string) => fakeUsers([{ id: "ada", title }]);
  let answer = (_title: string) => {};
  const late = new Promise<string>((resolve) => {
    answer = resolve;
  });
  fakePlatform({
    users: of("Coach"),
    user: async () => of(await late),
  });
  AppContext.orgId = "o1";
  const loading = loadUser("ada");
  AppContext.orgId = "o2";
  const list = PeopleStore.list({ query: "all users" });
  const leave = list.subscribe(() => {});
  await vi.advanceTimersByTimeAsync(10);
  answer("Rower");
  expect(await loading).toMatchObject({ title: "Rower" });
  expect(list.state.users).toMatchObject([{ title: "Coach" }]);
  leave();
});

test("a profile that is opened from an admin's list has the details that this list lacks", async () => {
  const ada = { id: "ada", name: "Ada" };
  fakePlatform({ adminUsers: fakeUsers([ada]), user: fakeUsers([{ ...ada, username: "ada1" } as never]) });
  const leave = PeopleStore.list({ query: "all users", admin: true }).subscribe(() => {});
  await vi.advanceTimersByTimeAsync(10);
  expect(await loadUser("ada", vi.fn())).toMatchObject({ username: "ada1" });
  leave();
});

test("a list that nobody follows tells of its people only until it is outdated", async () => {
  fakePlatform({ users: fakeUsers([{ id: "ada", name: "Ada" }]) });
  const list = PeopleStore.list({ query: "all users" });
  const leave = list.subscribe(() => {});
  await vi.advanceTimersByTimeAsync(10);
  leave();
  expect(PeopleStore.find("ada")).toMatchObject({ name: "Ada" });
  list.expire();
  expect(PeopleStore.find("ada")).toBeUndefined();
});

test("whoever opens somebody days later gets their new number, and without a line the one they had", async () => {
  let mobile = "+1 2125550101";
  const answer = () => fakeUsers([{ id: "ada", mobile }]);
  const platform = fakePlatform({ users: answer, user: answer });
  const leave = PeopleStore.list({ query: "all users" }).subscribe(() => {});
  const shown = vi.fn();
  const open = () => loadUser("ada", shown);
  await vi.advanceTimersByTimeAsync(10);
  await open();
  expect(platform.named("user")).toHaveLength(0);
  for (const next of ["+1 2125550102", "+1 2125550103"]) {
    const former = mobile;
    mobile = next;
    vi.setSystemTime(Date.now() + 86_400_000);
    expect(await open()).toMatchObject({ mobile: next });
    expect(shown).toHaveBeenLastCalledWith(expect.objectContaining({ mobile: former }));
  }
  leave();
  platform.answers.user = new Response("", { status: 503 });
  await expect(open()).rejects.toThrow();
  expect(shown).toHaveBeenLastCalledWith(expect.objectContaining({ mobile }));
});

test("whoever has left the org can still be reached by those who find them in a list, and by nobody else", async () => {
  let mobile = "+1 2125550101";
  const known = (status: string) => [{ id: "cleo", status, mobile }];
  fakePlatform({
    users: ({ variables: { query } }: FakeRequest) =>
      fakeUsers(known(query === "all users" ? "active" : "retired")),
    user: ({ variables: { query } }: FakeRequest) =>
      fakeUsers(query === "id:cleo status=any" ? known("retired") : []),
    findUserById: {
      findUserById: [{ id: "cleo", name: "Cleo", first: null, last: null, email: null, timezone: null }],
    },
  });
  // A list from before they left is no reason to tell more of them.
  const leaveOld = PeopleStore.list({ query: "all users" }).subscribe(() => {});
  await vi.advanceTimersByTimeAsync(10);
  leaveOld();
  vi.setSystemTime(Date.now() + 86_400_000);
  expect(await loadUser("cleo", vi.fn())).not.toHaveProperty("mobile");
  PeopleStore.clear();
  const leave = PeopleStore.list({ query: "all users status=any" }).subscribe(() => {});
  await vi.advanceTimersByTimeAsync(10);
  vi.setSystemTime(Date.now() + 86_400_000);
  mobile = "+1 2125550102";
  expect(await loadUser("cleo", vi.fn())).toMatchObject({ status: "retired", mobile });
  leave();
});
