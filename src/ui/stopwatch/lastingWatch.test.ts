import { expect, test, vi } from "vitest";

test("a running watch keeps the time while the phone throws its page away, also one that began meanwhile", async () => {
  vi.useFakeTimers();
  vi.stubGlobal("ResizeObserver", class {});
  const hidden = vi.spyOn(document, "hidden", "get");
  const load = async () => {
    vi.resetModules();
    const { Stopwatch } = await import("./Stopwatch");
    return { Stopwatch, ...(await import("./lastingWatch")) };
  };
  const { Stopwatch, tellWatch } = await load();
  const [set, rest] = [new Stopwatch(), new Stopwatch()];
  set.reset(5000);
  tellWatch("set", set);
  hidden.mockReturnValue(true);
  document.dispatchEvent(new Event("visibilitychange"));
  rest.start();
  tellWatch("rest", rest);
  vi.advanceTimersByTime(20_000);

  const { watchBefore } = await load();
  expect(watchBefore("set")).toEqual({ elapsed: 5000, isRunning: false });
  expect(watchBefore("rest")).toEqual({ elapsed: 20_000, isRunning: true });
  expect(watchBefore("prep")).toBeUndefined();
});
