/*
 * Runs watchActivity on fake timers.
 */
import { expect, test, vi } from "vitest";
import { watchActivity } from "./watchActivity";

test("two keys in a row keep the controls until 5 seconds after the rest of them was noticed", () => {
  vi.useFakeTimers();
  let isActive: boolean | undefined;
  const stop = watchActivity((next) => {
    isActive = next;
  });
  // Starting counts as a sign, so rest follows without any event.
  vi.advanceTimersByTime(5000);
  expect(isActive).toBe(false);
  window.dispatchEvent(new Event("keydown"));
  expect(isActive).toBe(true);
  vi.advanceTimersByTime(100);
  window.dispatchEvent(new Event("keydown"));
  // The second key falls within the 500 ms throttle and is noticed at 500; 5000 more make 5500, of
  // which 5499 have passed here.
  vi.advanceTimersByTime(5399);
  expect(isActive).toBe(true);
  vi.advanceTimersByTime(1);
  expect(isActive).toBe(false);
  stop();
});
