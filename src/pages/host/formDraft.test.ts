import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { fakeSession } from "../../core/server/fakeSession";
import { UnfinishedWork } from "../../core/unfinished/UnfinishedWork";
import { formDraft } from "./formDraft";

const layout = { rows: [{ cols: [{ tile: "compute", save: { tracker: "t1" } }] }] };

beforeEach(() => {
  fakeSession();
});
afterEach(() => {
  vi.useRealTimers();
});

test("a form that another window has begun doesn't change the entry that this one has finished", () => {
  const finished = formDraft(layout, "f")!;
  finished.keep({ wish: "Sleep" });
  finished.drop();
  new UnfinishedWork("dispatch", "form f ").keep({ wish: "Run" });
  expect(formDraft(layout, "f")!.entries).not.toBe(finished.entries);
});

test("a form that was left unfinished changes the entry that it has saved, but not on another day", () => {
  vi.useFakeTimers({ now: new Date("2024-03-06T12:00") });
  const left = formDraft(layout, "daily")!;
  left.keep({ mood: 4 });
  expect(formDraft(layout, "daily")!.entries).toBe(left.entries);
  vi.setSystemTime(new Date("2024-03-07T12:00"));
  expect(formDraft(layout, "daily")!.entries).not.toBe(left.entries);
});
