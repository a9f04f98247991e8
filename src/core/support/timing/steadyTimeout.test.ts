/*
 * Checks that steadyTimeout rings once for each request, through a fake worker or, where none can
 * start, through the page's own timer.
 */
import { beforeEach, expect, test, vi } from "vitest";

/** Keeps its time, however slow the clock of the page becomes. */
class WorkerClock {
  /**
   * Static, since the worker is made inside the module, where a test can't reach the instance.
   */
  static rings: (() => void)[] = [];
  onmessage?: (event: { data: number }) => void;
  postMessage({ id }: { id: number }) {
    WorkerClock.rings.push(() => this.onmessage?.({ data: id }));
  }
}

beforeEach(() => {
  vi.useFakeTimers();
  // The module keeps its clock between calls, so each test needs a fresh import to start one from
  // its own Worker.
  vi.resetModules();
});

test("rings on time while the clock of the page sleeps, and only once", async () => {
  vi.stubGlobal("Worker", WorkerClock);
  const { steadyTimeout } = await import("./steadyTimeout");
  const done = vi.fn();
  steadyTimeout(done, 80);
  const calledOff = steadyTimeout(done, 80);
  calledOff();
  for (const ring of WorkerClock.rings) ring();
  expect(done).toHaveBeenCalledTimes(1);
  // The worker's ring must have cleared the page's timeout, or this would call `done` again.
  vi.runAllTimers();
  expect(done).toHaveBeenCalledTimes(1);
});

test("rings where no worker is allowed, and asks for none again", async () => {
  let asked = 0;
  class Refused {
    constructor() {
      asked++;
      throw new DOMException("Refused by the policy of the page", "SecurityError");
    }
  }
  vi.stubGlobal("Worker", Refused);
  const { steadyTimeout } = await import("./steadyTimeout");
  const done = vi.fn();
  steadyTimeout(done, 80);
  const askedAtFirst = asked;
  steadyTimeout(done, 80);
  vi.advanceTimersByTime(80);
  expect(done).toHaveBeenCalledTimes(2);
  expect(askedAtFirst).toBeGreaterThan(0);
  expect(asked).toBe(askedAtFirst);
});
