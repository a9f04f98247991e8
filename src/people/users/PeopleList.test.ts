import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { type FakeRequest, fakePlatform } from "../../core/server/fakePlatform";
import { EventBus } from "../../core/support/EventBus";
import { fakeUsers } from "./fakeUsers";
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
  const list = PeopleStore.list({ query: "all users" });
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

  people = ["Ada", "Dan"];
  EventBus.sendImmediately(EventBus.SystemUserListRefresh);
  await vi.advanceTimersByTimeAsync(10);
  expect(names()).toEqual(people);
  leave();
});

test("a list that is drawn beside another one is still the same when it is drawn again", () => {
  const list = PeopleStore.list({ query: "all users" });
  PeopleStore.list({ query: "given groups [members]" });
  expect(PeopleStore.list({ query: "all users" })).toBe(list);
});
