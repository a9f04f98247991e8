import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { type FakeRequest, fakePlatform } from "../../core/server/fakePlatform";
import { NotThere } from "../../core/support/state/NotThere";
import { LocalStore } from "../../core/support/storage/LocalStore";
import { DataSchema } from "./DataSchema";
import { FollowingCache } from "./FollowingCache";
import { fakeUsers } from "./fakeUsers";
import { loadUser } from "./loadUser";
import { loadUserDocuments } from "./loadUserDocument";
import { PeopleStore } from "./PeopleStore";
import { ProfileBatcher } from "./ProfileBatcher";
import { ProfilePictureCache } from "./ProfilePictureCache";

const uuid = (number: number) => `00000000-0000-4000-8000-${String(number).padStart(12, "0")}`;
const profiles = ({ variables }: FakeRequest) => ({
  findUserById: variables.idList
    .filter((id: string) => id !== uuid(404))
    .map((id: string) => ({ id, first: "Ann", last: "", name: "", email: "", timezone: "" })),
});

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, "error").mockImplementation(() => {});
  LocalStore.Instance.clear();
});
afterEach(() => {
  ProfileBatcher.Instance.clear();
  ProfilePictureCache.clear();
  FollowingCache.Instance.clear();
});

test("the questions of a screen full of names travel in two requests", async () => {
  const platform = fakePlatform({ findUserById: profiles });
  const ids = Array.from({ length: 20 }, (_, index) => uuid(index));
  const answers = Promise.all(ids.map((id) => ProfileBatcher.Instance.requestProfile(id)));
  await vi.advanceTimersByTimeAsync(600);
  expect((await answers).map(({ id }) => id)).toEqual(ids);
  expect(platform.requests.map(({ variables }) => variables.idList.length)).toEqual([1, 19]);

  await ProfileBatcher.Instance.requestProfile(uuid(3));
  expect(platform.requests).toHaveLength(2);
});

test.each([
  { seconds: 1, asked: 2 },
  { seconds: 180, asked: 12 },
])("an outage of $seconds s leaves nobody without a name", async ({ seconds, asked }) => {
  const platform = fakePlatform({ findUserById: new Response("", { status: 502 }) });
  const name = ProfileBatcher.Instance.requestProfile(uuid(1));
  await vi.advanceTimersByTimeAsync(seconds * 1000);
  platform.answers.findUserById = profiles;
  await vi.advanceTimersByTimeAsync(30_000);
  expect((await name).first).toBe("Ann");
  expect(platform.requests).toHaveLength(asked);
});

test.each([
  { how: "answers with nothing", refuse: (found: object) => found },
  { how: "refuses to tell", refuse: () => new Response("", { status: 500 }) },
])("one person of whom the server $how doesn't cost the others their names", async ({ refuse }) => {
  fakePlatform({
    findUserById(request: FakeRequest) {
      const { findUserById } = profiles(request);
      if (findUserById.length === request.variables.idList.length) return { findUserById };
      return refuse({ findUserById: [null, ...findUserById] });
    },
  });
  const named: (string | null | undefined)[] = [];
  for (const id of [1, 404, 2, 3].map(uuid)) {
    ProfileBatcher.Instance.requestProfile(id).then(
      ({ first }) => named.push(first),
      () => {},
    );
  }
  await vi.advanceTimersByTimeAsync(2000);
  expect(named).toEqual(["Ann", "Ann", "Ann"]);
});

test("whoever asks for a corrected name isn't given the old one with somebody else's answer", async () => {
  fakePlatform({ findUserById: profiles });
  ProfileBatcher.Instance.learn([{ id: uuid(1), first: "Anm" }]);
  void ProfileBatcher.Instance.requestProfile(uuid(2));
  const corrected = ProfileBatcher.Instance.requestProfile(uuid(1), true);
  await vi.advanceTimersByTimeAsync(1000);
  expect((await corrected).first).toBe("Ann");
});

test("whoever writes without a line stands there by their own name", async () => {
  fakePlatform({ findUserById: new Response("", { status: 502 }) });
  AppContext.profile = { id: uuid(100), first: "Mia" };
  const answer = vi.fn();
  void ProfileBatcher.Instance.requestProfile(uuid(100)).then(answer);
  await vi.advanceTimersByTimeAsync(1000);
  expect(answer).toHaveBeenCalledWith(expect.objectContaining({ first: "Mia" }));
});

test("a person of whom the server refuses to tell is asked for no longer than two minutes", async () => {
  fakePlatform({ findUserById: () => new Response("", { status: 500 }) });
  const outcome = vi.fn();
  ProfileBatcher.Instance.requestProfile(uuid(1)).catch(outcome);
  await vi.advanceTimersByTimeAsync(180_000);
  expect(outcome).toHaveBeenCalled();
});

test("whoever asks for an unknown user is told so after two minutes", async () => {
  fakePlatform({ findUserById: profiles });
  const outcome = vi.fn();
  ProfileBatcher.Instance.requestProfile(uuid(404)).catch(outcome);
  await vi.advanceTimersByTimeAsync(119_000);
  ProfileBatcher.Instance.requestProfile(uuid(1));
  await vi.advanceTimersByTimeAsync(2000);
  expect(outcome).not.toHaveBeenCalled();
  ProfileBatcher.Instance.requestProfile(uuid(2));
  await vi.advanceTimersByTimeAsync(1000);
  expect(outcome).toHaveBeenCalled();
});

test("everybody has their document where the server answers in pages, and one that is broken costs nobody else theirs", async () => {
  const texts = { a: '{"goal":1}', b: "{", c: '{"goal":3}' };
  fakePlatform({
    dataStore({ variables: { query } }: FakeRequest) {
      const asked = Object.entries(texts).filter(([userId]) =>
        query.slice("given users".length).includes(userId),
      );
      const entries = asked
        .slice(0, 2)
        .map(([userId, text]) => ({ userId: asked.length > 1 ? userId : null, text }));
      return { dataStore: { entries, pageInfo: { hasNextPage: asked.length > 2 } }, dataSchema: [] };
    },
  });
  const documents = await loadUserDocuments(["a", "b", "c"]);
  expect(Object.values(documents).map(({ document }) => document.goal)).toEqual([1, undefined, 3]);
});

test("a user from outside the org is known by their profile, and one who is gone is said to be", async () => {
  fakePlatform({ user: fakeUsers([]), findUserById: profiles });
  expect((await loadUser(uuid(1))).first).toBe("Ann");
  await expect(loadUser(uuid(404))).rejects.toThrow(NotThere);
});

test("an error answer is no picture, and leaves the stored one alone", async () => {
  const id = uuid(1);
  fakePlatform({
    [`GET /profile/${id}`]: new Response("<h1>Not found</h1>", { status: 404 }),
    [`GET /profile/${uuid(2)}`]: () => new Response("data:image/png;base64,AAAA"),
    [`GET /profile/${uuid(3)}`]: () => new Response("<html><h1>Back soon</h1></html>"),
  });
  expect(await ProfilePictureCache.Instance.fetch(uuid(3))).toBeUndefined();
  ProfilePictureCache.setCacheLarge(id, "data:large");
  ProfilePictureCache.setCache(id, await ProfilePictureCache.Instance.fetch(id));
  expect(ProfilePictureCache.fromCache(id)).toBe("data:large");
  expect(await ProfilePictureCache.Instance.fetch(uuid(2))).toBe("data:image/png;base64,AAAA");

  vi.spyOn(Math, "random").mockReturnValue(0);
  expect(ProfilePictureCache.shouldRefresh(id)).toBe(false);
  ProfilePictureCache.clear();
  expect(ProfilePictureCache.shouldRefresh(id)).toBe(true);
  expect(ProfilePictureCache.fromCache(id)).toBe("data:large");
});

test("whoever opens somebody with a new picture finds it in their lists from then on", async () => {
  const id = uuid(1);
  const answer = () => new Response("data:new");
  fakePlatform({ [`GET /profile/${id}`]: answer, [`GET /profile-large/${id}`]: answer });
  ProfilePictureCache.setCache(id, "data:old");
  await ProfilePictureCache.loadLarge(id);
  await vi.advanceTimersByTimeAsync(10);
  expect(ProfilePictureCache.fromCache(id)).toBe("data:new");

  // What comes late takes nothing from whoever chooses another one.
  const loading = ProfilePictureCache.loadLarge(id);
  ProfilePictureCache.setCacheLarge(id, "data:chosen");
  await loading;
  await vi.advanceTimersByTimeAsync(10);
  expect(ProfilePictureCache.fromCache(id)).toBe("data:chosen");
});

test("following shows at once, goes back when the server refuses, and belongs to its org", async () => {
  const following = FollowingCache.Instance;
  const followed = [{ id: uuid(7) }];
  const platform = fakePlatform({
    users: () => fakeUsers(followed),
    followUser() {
      followed.push({ id: uuid(1) });
      return { followUser: { result: true, error: null } };
    },
  });
  following.startOrg("one");
  await vi.advanceTimersByTimeAsync(10);
  expect([uuid(7), uuid(1), undefined].map((id) => following.isFollowing(id))).toEqual([true, false, false]);

  const asked = platform.named("users").length;
  await following.follow(uuid(1), true);
  expect(following.isFollowing(uuid(1))).toBe(true);
  expect(platform.named("users").length).toBe(asked + 1);

  platform.answers.unfollowUser = { unfollowUser: { result: false, error: "no" } };
  for (const id of [uuid(1), uuid(7)]) {
    const refusal = following.follow(id, false);
    expect(following.isFollowing(id)).toBe(false);
    await refusal;
    expect(following.isFollowing(id)).toBe(true);
  }

  platform.answers.users = fakeUsers([]);
  AppContext.orgId = "two";
  following.startOrg("two");
  expect([uuid(7), uuid(1)].map((id) => following.isFollowing(id))).toEqual([false, false]);
});

test("lists of followed people are read again once the server lists a change", async () => {
  let listed = [{ id: uuid(7) }];
  const platform = fakePlatform({
    users: () => fakeUsers(listed),
    unfollowUser() {
      setTimeout(() => (listed = []), 1500);
      return { unfollowUser: { result: true, error: null } };
    },
  });
  const list = PeopleStore.list({ query: "following as current" });
  const leave = list.subscribe(() => {});
  await vi.advanceTimersByTimeAsync(100);
  expect(list.state.users).toHaveLength(1);

  void FollowingCache.Instance.follow(uuid(7), false);
  await vi.advanceTimersByTimeAsync(5000);
  expect(list.state.users).toEqual([]);
  const asked = platform.named("users").length;
  await vi.advanceTimersByTimeAsync(10_000);
  expect(platform.named("users")).toHaveLength(asked);
  leave();
});

test("who follows several people on a slow line has the list read once for each", async () => {
  const followed: { id: string }[] = [];
  const pause = (time: number) => new Promise((resolve) => setTimeout(resolve, time));
  const platform = fakePlatform({
    async users() {
      const users = fakeUsers([...followed]);
      await pause(1400);
      return users;
    },
    followUser({ variables }) {
      followed.push({ id: variables.userId });
      return { followUser: { result: true, error: null } };
    },
  });
  for (const id of [uuid(1), uuid(2), uuid(3)]) {
    void FollowingCache.Instance.follow(id, true);
    await vi.advanceTimersByTimeAsync(700);
  }
  await vi.advanceTimersByTimeAsync(10_000);
  expect(platform.named("users")).toHaveLength(3);
});

test("a data document's schema names and formats its values", () => {
  const schema = new DataSchema();
  const text = JSON.stringify({
    properties: { body: { properties: { weight: { template: "{numeral:0.0} kg" } } } },
  });
  schema.load({ text });
  expect(schema.formatAs(71.25, schema.definitionFor("body.weight"))).toBe("71.3 kg");
  expect(schema.definitionFor("body.height")).toEqual({ default: undefined });
  expect(schema.formatAs(5, schema.definitionFor("body.height"))).toBe(5);
  expect(() => schema.load({ text: "{" })).toThrow();
});
