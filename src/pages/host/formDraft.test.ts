import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { fakeSession } from "../../core/server/fakeSession";
import { UnfinishedWork } from "../../core/unfinished/UnfinishedWork";
import { FormAnswer } from "../behaviors/FormAnswer";
import { formDraft } from "./formDraft";

const field = (property: string) => ({ tile: "field", form: { property } });
const layout = {
  rows: [{ cols: [field("wish"), field("mood"), { tile: "compute", save: { tracker: "t1" } }] }],
};

beforeEach(() => {
  fakeSession();
});
afterEach(() => {
  vi.useRealTimers();
});

test("a form that another window has begun doesn't change the entry that this one has finished", () => {
  const finished = new FormAnswer("2024-03-06", { save: { answers: "[]", itemId: "i1" } });
  const draft = formDraft(layout, "f", "", "2024-03-06")!;
  draft.keep({ wish: "Sleep" }, finished);
  draft.finish();
  new UnfinishedWork("dispatch", "answer f  2024-03-06").keep({ values: { wish: "Run" }, day: "2024-03-06" });
  expect(formDraft(layout, "f", "", "2024-03-06")!.answer!.done).toEqual({});
});

test("to save a form leaves what another window has begun in it since", () => {
  const draft = formDraft(layout, "f")!;
  draft.keep({ wish: "Sleep" }, new FormAnswer("2024-03-06"));
  formDraft(layout, "f")!.keep({ wish: "Run" }, new FormAnswer("2024-03-06"));
  draft.finish();
  expect(formDraft(layout, "f")!.left).toEqual({ wish: "Run" });
});

test.each([
  { back: "2024-03-06T23:05", day: "2024-03-06" },
  { back: "2024-03-07T00:04", day: "2024-03-06" },
  { back: "2024-03-07T07:00", day: "2024-03-07" },
])("what was begun at 11 p.m. and is opened again at $back belongs to $day", ({ back, day }) => {
  vi.useFakeTimers({ now: new Date("2024-03-06T23:00") });
  const answer = new FormAnswer("2024-03-06");
  formDraft(layout, "daily")!.keep({ mood: 4 }, answer);
  vi.setSystemTime(new Date(back));
  const opened = formDraft(layout, "daily")!;
  expect(opened.left).toEqual({ mood: 4 });
  expect(opened.answer!.day).toBe(day);
  expect(formDraft(layout, "daily", "", "2024-03-05")!.answer).toBeUndefined();
});
