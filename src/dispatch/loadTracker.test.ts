import { afterEach, expect, test, vi } from "vitest";
import { fakePlatform } from "../core/server/fakePlatform";
import { fakeSession } from "../core/server/fakeSession";
import { signedOut } from "../core/server/sessionEvents";
import { DeviceTable } from "../core/support/storage/DeviceTable";
import { loadTracker } from "./loadTracker";

afterEach(() => signedOut.send());

test("a tracker that was read is there without a line after a reload; one that the server refuses is not", async () => {
  const rows = new Map<string, { id: string }>();
  vi.spyOn(DeviceTable.prototype, "put").mockImplementation((row) => void rows.set(row.id, row));
  vi.spyOn(DeviceTable.prototype, "find").mockImplementation(async (id) => rows.get(id));
  fakeSession();
  const platform = fakePlatform({ tracker: { trackers: [{ id: "t1", name: "Meal" }] } });
  await loadTracker("t1");

  signedOut.send();
  fakeSession();
  platform.answers.tracker = () => Promise.reject(new TypeError("Failed to fetch"));
  expect(await loadTracker("t1")).toMatchObject({ name: "Meal" });
  await expect(loadTracker("t2")).rejects.toThrow();
  platform.answers.tracker = () => Response.json({ errors: [{ message: "No right" }] });
  await expect(loadTracker("t1")).rejects.toThrow("No right");
});

test("a page that stays open learns that an admin has narrowed who reads a tracker's entries", async () => {
  vi.useFakeTimers({ toFake: ["Date"] });
  fakeSession();
  const unset =
    "displayName icon status color handle displayFormat serviceName description createdAt updatedAt";
  const nothing = Object.fromEntries(unset.split(" ").map((name) => [name, null]));
  const whole = { ...nothing, __typename: "Tracker", id: "t1", name: "Diary" };
  const platform = fakePlatform({ tracker: { trackers: [{ ...whole, schemaText: "open" }] } });
  await loadTracker("t1");
  platform.answers.tracker = { trackers: [{ ...whole, schemaText: "private" }] };
  const texts = [];
  for (const minutes of [1, 30, 1]) {
    vi.setSystemTime(Date.now() + minutes * 60_000);
    texts.push((await loadTracker("t1")).schemaText);
  }
  expect(texts).toEqual(["open", "private", "private"]);
  expect(platform.named("tracker")).toHaveLength(2);
  vi.useRealTimers();
});
