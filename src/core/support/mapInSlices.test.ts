import { afterEach, expect, test, vi } from "vitest";
import { mapInSlices } from "./mapInSlices";

afterEach(() => vi.restoreAllMocks());

test("between the slices of a long list the page does other things", async () => {
  const order: string[] = [];
  let now = 0;
  vi.spyOn(performance, "now").mockImplementation(() => now);
  const work = (item: string) => {
    order.push(item);
    now += 6;
    return item.toUpperCase();
  };
  const mapped = mapInSlices(["a", "b", "c", "d", "e"], work);
  setTimeout(() => order.push("a press"));
  expect(order).toEqual(["a", "b"]);
  expect(await mapped).toEqual(["A", "B", "C", "D", "E"]);
  expect(order).toEqual(["a", "b", "a press", "c", "d", "e"]);
});
