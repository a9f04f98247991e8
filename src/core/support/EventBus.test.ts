import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { EventBus } from "./EventBus";
import { Log } from "./Log";

const ids: string[] = [];
function follow(filter: string | undefined, seen: string[], act?: (name: string) => void) {
  const id = EventBus.subscribe((name) => {
    seen.push(name);
    act?.(name);
  }, filter);
  ids.push(id);
  return id;
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  for (const id of ids.splice(0)) EventBus.unsubscribe(id);
  vi.useRealTimers();
});

test.each([
  ["dispatch:", ["dispatch:deleteStart", "dispatch:latestChange"]],
  ["channel:direct", ["channel:direct", "channel:directData"]],
  [
    undefined,
    [
      "dispatch:deleteStart",
      "channel:direct",
      "channel:directData",
      "channel:group",
      "dispatch:latestChange",
    ],
  ],
])("the filter %s receives %j", (filter, expected) => {
  const seen: string[] = [];
  follow(filter, seen);
  for (const name of [
    "dispatch:deleteStart",
    "channel:direct",
    "channel:directData",
    "channel:group",
    "dispatch:latestChange",
  ]) {
    EventBus.sendImmediately(name);
  }
  expect(seen).toEqual(expected);
});

test("events sent in one turn arrive later, in order", () => {
  const seen: string[] = [];
  follow("*", seen);
  EventBus.send("a:1");
  EventBus.send("a:2");
  expect(seen).toEqual([]);
  vi.runAllTimers();
  expect(seen).toEqual(["a:1", "a:2"]);
});

test("a handler that throws is logged once and keeps nobody from their turn", () => {
  const seen: string[] = [];
  follow("*", [], () => {
    throw new Error("broken screen");
  });
  follow("*", seen);
  Log.log.length = 0;
  EventBus.sendImmediately("a:1");
  expect(seen).toEqual(["a:1"]);
  expect(Log.log).toEqual(["(e) broken screen"]);
});

test("a listener that an earlier one removes is not called, and one that it adds waits for the next event", () => {
  const removed: string[] = [];
  const added: string[] = [];
  const last: string[] = [];
  follow("*", [], () => {
    EventBus.unsubscribe(victim);
    if (added.length === 0) follow("*", added);
  });
  const victim = follow("*", removed);
  follow("*", last);
  EventBus.sendImmediately("a:1");
  expect([removed, added, last]).toEqual([[], [], ["a:1"]]);
});
