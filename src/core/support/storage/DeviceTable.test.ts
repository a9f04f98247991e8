import { expect, test, vi } from "vitest";
import { DeviceTable } from "./DeviceTable";
import { deviceRoom } from "./deviceRoom";

test("what the browser's database doesn't take stays until the page closes, and people are told", async () => {
  vi.stubGlobal("indexedDB", {
    open() {
      throw new DOMException("Internal error", "UnknownError");
    },
  });
  const copies = new DeviceTable<{ id: string }>("trackers", true);
  copies.put({ id: "mood" });
  await copies.settled;
  expect(deviceRoom.state).toBe(true);

  const table = new DeviceTable<{ id: string; text?: string }>("outbox");
  for (const id of ["post", "answer"]) table.put({ id });
  table.put({ id: "post", text: "Hello" });
  table.delete("answer");
  expect(await table.read()).toEqual([{ id: "post", text: "Hello" }]);
  expect(await table.find("post")).toEqual({ id: "post", text: "Hello" });
  expect(deviceRoom.state).toBe(false);
});
