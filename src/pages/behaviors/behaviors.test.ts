import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { signedOut } from "../../core/server/sessionEvents";
import { notices } from "../../ui/notices/notices";
import { BehaviorRunner } from "./BehaviorRunner";
import { StepActionRunner } from "./StepActionRunner";

beforeEach(() => {
  fakeSession();
});

afterEach(() => signedOut.send());

test("a dispatch behaviour posts today's entry with the page's values over its own, for whom its tracker says", async () => {
  const platform = fakePlatform({
    tracker: { trackers: [{ id: "t1", schemaText: '{"$options":{"security":{"setting":"private"}}}' }] },
    createUserDispatch: { createUserDispatch: { id: "d1", result: true } },
  });
  const onEnd = vi.fn();
  BehaviorRunner.runBehavior(
    { behavior: "dispatch", params: { tracker: "t1" }, values: { a: 1, b: 1, c: { x: 1, y: 1 } } },
    { b: 2, c: { y: 2 } },
    onEnd,
  );
  await vi.waitFor(() => expect(onEnd).toHaveBeenCalledOnce());
  const { variables } = platform.named("createUserDispatch")[0]!;
  expect(variables).toMatchObject({ trackerId: "t1", userId: "me", security: "private" });
  expect(JSON.parse(variables.data)).toEqual({ a: 1, b: 2, c: { x: 1, y: 2 } });
});

test("an invitation goes to the clipboard of a device that has no way to share, and says so", () => {
  const writeText = vi.fn(async () => {});
  vi.stubGlobal("navigator", { clipboard: { writeText } });
  BehaviorRunner.runBehavior({ behavior: "share", params: { message: "Come and join me!" } });
  expect(writeText).toHaveBeenCalledWith("Come and join me!");
  expect(notices.state?.id).toBe("share.copied");
});

test("a step writes its attributes at once, and leaves alone those whose template fails", async () => {
  const platform = fakePlatform({
    updateDataStoreList: { updateDataStoreList: { result: true, records: 2 } },
    dataStore: { dataStore: { pageInfo: null, entries: [], elapsedTime: null }, dataSchema: [] },
  });
  vi.spyOn(navigator, "languages", "get").mockReturnValue(["de"]);
  const set = (call: string, value: string, step = "post") => ({ step, action: "setAttribute", call, value });
  await StepActionRunner.runList(
    "post",
    [
      set("joined.by", "{code}"),
      set("joined.as", "{invite.name"),
      set("a", "b", "pre"),
      set("share", "{share|numeral:0.0}"),
      set("part", "{share}"),
    ],
    { code: "WELCOME", invite: { name: "Friends" }, share: 1.5 },
  );
  expect(platform.named("updateDataStoreList").map(({ variables }) => variables)).toEqual([
    {
      org: "o1",
      entityId: "me",
      tuples: [
        { path: "joined.by", value: '"WELCOME"' },
        { path: "share", value: '"1.5"' },
        { path: "part", value: '"1.5"' },
      ],
    },
  ]);

  await StepActionRunner.runList("post", [set("a", "b", "pre")], {});
  expect(platform.named("updateDataStoreList")).toHaveLength(1);
});
