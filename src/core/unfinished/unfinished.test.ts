import { beforeEach, expect, test } from "vitest";
import { AppContext } from "../server/AppContext";
import { SessionOwner } from "../server/SessionOwner";
import { orgStarted } from "../server/sessionEvents";
import { todayHere } from "../support/dates/calendarDay";
import { LocalStore } from "../support/storage/LocalStore";
import type { UnfinishedKind } from "./UnfinishedKind";
import { UnfinishedStore } from "./UnfinishedStore";
import { UnfinishedWork } from "./UnfinishedWork";

const store = UnfinishedStore.Instance;

function signIn(id: string) {
  SessionOwner.Instance.enter(`${id}@example.com`, "token", "t1");
  AppContext.profile = { id };
  AppContext.orgId = "o1";
}

/** A reload, or another window, knows what is stored and nothing else. */
const contentsOnDevice = () => new UnfinishedStore().list().map(({ content }) => content);

beforeEach(() => {
  SessionOwner.Instance.forget();
  signIn("ann");
});

test("what was begun is there after a reload, for its author in its org", () => {
  const message = new UnfinishedWork<string>("message", "c1");
  AppContext.orgId = "o2";
  message.keep("Hello");
  expect(new UnfinishedWork("message", "c1").read()).toBeUndefined();
  store.flush();
  expect(contentsOnDevice()).toEqual(["Hello"]);
  message.keep("");
  expect(contentsOnDevice()).toEqual([]);
});

test("what another window sent is gone here, and what it wrote is there", () => {
  const message = new UnfinishedWork<string>("message", "c1");
  message.keep("Hello");
  store.flush();
  const [key] = LocalStore.Instance.keysFrom("unfinished:");
  const there = (value: string | null) => {
    const name = LocalStore.transformKey(key!);
    if (value) localStorage.setItem(name, value);
    else localStorage.removeItem(name);
    window.dispatchEvent(new StorageEvent("storage", { key: name }));
  };
  there('{"content":"Hello there"}');
  expect(message.read()?.content).toBe("Hello there");
  there(null);
  expect(message.read()).toBeUndefined();
});

test("what is begun is there for all who hear that the oldest made room for it", () => {
  for (let count = 0; count < 50; count += 1) new UnfinishedWork("comment", `d${count}`).keep("Well done");
  const latest = new UnfinishedWork<string>("comment", "latest");
  const heard: unknown[] = [];
  const stop = latest.listen(() => heard.push(latest.read()?.content));
  latest.keep("Hello");
  stop();
  expect(heard).toEqual(["Hello"]);
  store.flush();
  expect(contentsOnDevice()).toHaveLength(50);
});

test("an update goes on with what earlier versions kept", () => {
  const older = {
    "channelBuffer:c1": "Hello",
    "comment:d1": "Well done",
    editorDrafts: JSON.stringify({ '["ann",null,{"tracker":"t1"}]': { recipients: ["bob"], writtenAt: 5 } }),
    scheduleEdits: JSON.stringify({ "ann/s1": { edits: { name: "My week" }, writtenAt: 5 } }),
    "contentStatus:workout:exercise-list:2026-03-29": '{"step":3}',
    "contentStatus:workout:place:2026-03-29": '{"step":"x"}',
  };
  for (const [key, text] of Object.entries(older)) LocalStore.Instance.setOrgItem(key, text);
  new UnfinishedWork("dispatch", "form p1 bob").keep({ mood: 4 });
  orgStarted.send("o1");
  const read = (kind: UnfinishedKind, id: string) => new UnfinishedWork(kind, id).read()?.content;
  expect([
    read("message", "c1"),
    read("comment", "d1"),
    read("dispatch", '[null,{"tracker":"t1"}]'),
    read("schedule", "s1"),
    read("task", "workout:2026-03-29"),
    read("dispatch", "answer p1 bob "),
  ]).toEqual([
    "Hello",
    "Well done",
    { recipients: ["bob"] },
    { changes: { name: "My week" }, from: {}, faults: {} },
    { "exercise-list": { step: 3 }, place: { step: "x" } },
    { values: { mood: 4 }, day: todayHere(), usedAt: expect.any(Number) },
  ]);
  expect(Object.keys(localStorage).filter((key) => key.startsWith("local:o1"))).toEqual([]);
});

test("a refused session keeps the last words, a sign-out keeps none, not even of another window", () => {
  const message = new UnfinishedWork<string>("message", "c1");
  message.keep("Typed a moment ago");
  AppContext.profile = {};
  store.clear();
  expect(contentsOnDevice()).toEqual(["Typed a moment ago"]);

  signIn("ann");
  message.keep("Typed during the sign-out");
  LocalStore.Instance.clear();
  store.clear();
  expect(contentsOnDevice()).toEqual([]);

  signIn("bob");
  message.keep("Typed by a screen that was still there");
  store.flush();
  expect(contentsOnDevice()).toEqual([]);
});
