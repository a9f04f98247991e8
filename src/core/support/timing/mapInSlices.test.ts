/*
 * Checks on a fake clock that mapInSlices pauses between items and still returns all results in
 * order.
 */
import { expect, test, vi } from "vitest";
import { mapInSlices } from "./mapInSlices";

test("between the slices of a long list the page does other things", async () => {
  const list = Array.from({ length: 10_000 }, (_, index) => index);
  let now = 0;
  vi.spyOn(performance, "now").mockImplementation(() => now);
  let done = 0;
  const double = (item: number) => {
    done += 1;
    now += 6;
    return 2 * item;
  };
  const mapped = mapInSlices(list, double);
  // Two items take 12 ms, over the slice of 8, so it pauses before the third.
  expect(done).toBe(2);
  let doneAtPress = list.length;
  setTimeout(() => {
    doneAtPress = done;
  });
  expect(await mapped).toEqual(list.map((item) => 2 * item));
  expect(doneAtPress).toBeLessThan(list.length);
});
