import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { Log } from "../Log";
import type { BusFilter } from "./busEvents";
import { EventBus } from "./EventBus";

const ids: string[] = [];
function follow(filter: BusFilter | undefined, seen: string[], act?: (name: string) => void) {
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
});

test.each<[BusFilter | undefined, string[]]>([
  ["dispatch:", ["dispatch:deleteStart", "dispatch:delete", "dispatch:latestChange"]],
  ["dispatch:delete", ["dispatch:deleteStart", "dispatch:delete"]],
  [undefined, ["dispatch:deleteStart", "dispatch:delete", "comment:add", "dispatch:latestChange"]],
])("the filter %s receives %j", (filter, expected) => {
  const seen: string[] = [];
  follow(filter, seen);
  EventBus.sendImmediately("dispatch:deleteStart", "d1");
  EventBus.sendImmediately("dispatch:delete");
  EventBus.sendImmediately("comment:add", "d1");
  EventBus.sendImmediately("dispatch:latestChange");
  expect(seen).toEqual(expected);
});

test("events sent in one turn arrive later, in order", () => {
  const seen: string[] = [];
  follow("*", seen);
  EventBus.send("system:wokeup");
  EventBus.send("system:profile");
  expect(seen).toEqual([]);
  vi.runAllTimers();
  expect(seen).toEqual(["system:wokeup", "system:profile"]);
});

test("a handler that throws is logged once and keeps nobody from their turn", () => {
  const seen: string[] = [];
  follow("*", [], () => {
    throw new Error("broken screen");
  });
  follow("*", seen);
  Log.log.length = 0;
  EventBus.sendImmediately("system:wokeup");
  expect(seen).toEqual(["system:wokeup"]);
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
  EventBus.sendImmediately("system:wokeup");
  expect([removed, added, last]).toEqual([[], [], ["system:wokeup"]]);
});
