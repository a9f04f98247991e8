/*
 * Checks when debounce and throttle run the wrapped function, and with which value. The tests move
 * a fake clock by hand, which drives both the timers and Date.now, so times can be compared
 * exactly.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { debounce, throttle } from "./debounce";

beforeEach(() => void vi.useFakeTimers());

test("a debounced call waits for quiet, but no longer than the longest wait", () => {
  const calls: number[] = [];
  const later = debounce((value: number) => void calls.push(value), 100, { maxWait: 250 });
  for (let value = 1; value <= 4; value++) {
    later(value);
    vi.advanceTimersByTime(80);
  }
  // Calls come at 0, 80, 160 and 240 ms; the longest wait, counted from the first, ends at 250
  // with value 4.
  expect(calls).toEqual([4]);
  later(5);
  vi.advanceTimersByTime(99);
  expect(calls).toEqual([4]);
  vi.advanceTimersByTime(1);
  expect(calls).toEqual([4, 5]);
});

test("with a leading run the first call of a burst comes at once and the rest once, after it", () => {
  const calls: string[] = [];
  const start = Date.now();
  const refresh = debounce(() => void calls.push(`${Date.now() - start}`), 300, {
    leading: true,
    maxWait: 1000,
  });
  for (let call = 0; call < 10; call++) {
    refresh();
    vi.advanceTimersByTime(50);
  }
  vi.advanceTimersByTime(1000);
  // The last call comes at 450, so the waiting one runs 300 ms later.
  expect(calls).toEqual(["0", "750"]);
  // One that never ends runs again and again, but not once a call.
  for (let call = 0; call < 50; call++) {
    refresh();
    vi.advanceTimersByTime(50);
  }
  // The call at 1500 leads. The one at 1550 begins a longest wait that ends at 2550, and the call
  // then begins another.
  expect(calls.slice(2)).toEqual(["1500", "2550", "3550"]);
});

test("cancel forgets the waiting call and flush makes it now, once", () => {
  const calls: string[] = [];
  const later = debounce((value: string) => void calls.push(value), 100);
  later("lost");
  later.cancel();
  vi.runAllTimers();
  later("now");
  later.flush();
  vi.runAllTimers();
  expect(calls).toEqual(["now"]);
});

test("a throttled call comes at once, then once a period with the latest value", () => {
  const calls: string[] = [];
  const record = throttle((value: number) => void calls.push(`${value}@${Date.now() - start}`), 100);
  const start = Date.now();
  for (let value = 1; value <= 5; value++) {
    record(value);
    vi.advanceTimersByTime(40);
  }
  vi.advanceTimersByTime(500);
  record(6);
  // By 100 ms value 3, typed in at 80, has replaced 2.
  expect(calls).toEqual(["1@0", "3@100", "5@200", "6@700"]);
});
