import { beforeEach, expect, test, vi } from "vitest";
import { Stopwatch } from "./Stopwatch";

beforeEach(() => void vi.useFakeTimers());

test.each([
  [0, "00:00"],
  [1, "00:01"],
  [59_001, "01:00"],
  [61_000, "01:01"],
  [3_600_000, "1:00:00"],
  [36_000_000, "10:00:00"],
])("%i ms reads %s", (ms, text) => {
  expect(Stopwatch.render(ms)).toBe(text);
});

test("counts only while it runs", () => {
  const watch = new Stopwatch();
  expect(watch.asSeconds()).toBeUndefined();
  watch.start();
  vi.advanceTimersByTime(4000);
  watch.stop();
  vi.advanceTimersByTime(60_000);
  watch.start();
  vi.advanceTimersByTime(4000);
  expect(watch.asSeconds()).toBe(8);

  watch.restart();
  vi.advanceTimersByTime(1000);
  expect(watch.asSeconds()).toBe(1);
});

test("reports on its ticks, twice when toggled on, and no more once released", () => {
  const watch = new Stopwatch();
  const report = vi.fn();
  watch.hook(200, report);
  watch.toggle();
  // The first tick after a start reports as well.
  expect(report).toHaveBeenCalledTimes(3);
  report.mockClear();
  vi.advanceTimersByTime(2400);
  expect(report).toHaveBeenCalledTimes(10);
  watch.unhook();
  report.mockClear();
  vi.advanceTimersByTime(1000);
  expect(report).not.toHaveBeenCalled();
  expect(watch.isRunning).toBe(false);
});

test("a report that restarts the watch leaves one clock ticking", () => {
  const watch = new Stopwatch();
  watch.micro(500, () => {
    watch.stop();
    watch.start();
  });
  watch.start();
  vi.advanceTimersByTime(5000);
  expect(vi.getTimerCount()).toBe(1);
});
