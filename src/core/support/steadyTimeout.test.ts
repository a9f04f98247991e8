/*
 * Puts a worker in place that rings only when told, and fakes the page's timers, so that either
 * clock can run alone.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";

/** Keeps its time, however slow the clock of the page becomes. */
class WorkerClock {
  static rings: (() => void)[] = [];
  onmessage?: (event: { data: number }) => void;
  postMessage({ id }: { id: number }) {
    WorkerClock.rings.push(() => this.onmessage?.({ data: id }));
  }
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal("Worker", WorkerClock);
  URL.createObjectURL = () => "blob:clock";
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test("rings on time while the clock of the page sleeps, and only once", async () => {
  const { steadyTimeout } = await import("./steadyTimeout");
  const done = vi.fn();
  steadyTimeout(done, 80);
  const calledOff = steadyTimeout(done, 80);
  calledOff();
  // The page's timers stand still here, so only the worker rings; the id called off is no longer
  // in `waiting`.
  for (const ring of WorkerClock.rings) ring();
  expect(done).toHaveBeenCalledTimes(1);
  // The ring has cleared the page's own timer, which would otherwise call `done` again.
  vi.runAllTimers();
  expect(done).toHaveBeenCalledTimes(1);
});
