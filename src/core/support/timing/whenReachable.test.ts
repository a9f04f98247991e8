/*
 * Checks that untilFetched keeps trying, and that the online event cuts its pause short.
 */
import { expect, test, vi } from "vitest";
import { untilFetched } from "./whenReachable";

test("code that runs by itself is fetched again until it comes, at once when the line is back", async () => {
  vi.useFakeTimers();
  let isDown = true;
  const fetch = vi.fn(async () => {
    if (isDown) throw new TypeError("Failed to fetch");
    return "the part";
  });
  const fetched = untilFetched(fetch);
  await vi.advanceTimersByTimeAsync(10_000);
  // Pauses of 2000 and 4000 ms put attempts at 0, 2000 and 6000; the next is due at 14000.
  expect(fetch.mock.calls.length).toBeGreaterThan(2);
  isDown = false;
  window.dispatchEvent(new Event("online"));
  expect(await fetched).toBe("the part");
});
