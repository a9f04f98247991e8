import { act, renderHook } from "@testing-library/react";
import { BrowserRouter } from "react-router";
import { afterEach, expect, test, vi } from "vitest";
import { dayjs, machineFormat } from "../../core/support/dates/dates";
import { useCalendarPlace } from "./useCalendarPlace";

const inApp = { wrapper: BrowserRouter };
const own = process.env.TZ;
afterEach(() => {
  process.env.TZ = own;
});

test("the chosen day stays the same one after a flight west", () => {
  process.env.TZ = "Europe/Berlin";
  vi.useFakeTimers({ now: new Date("2027-01-04T10:00:00Z") });
  const { result } = renderHook(() => useCalendarPlace(), inApp);
  act(() => result.current.select(dayjs("2027-01-05")));
  process.env.TZ = "America/New_York";
  act(() => void document.dispatchEvent(new Event("visibilitychange")));
  const { ctx, day } = result.current;
  expect([machineFormat(ctx), machineFormat(day!), day!.format("D")]).toEqual([
    "2027-01-04",
    "2027-01-05",
    "5",
  ]);
});

test("the chosen day is there again after the phone threw the page away", async () => {
  const { result } = renderHook(() => useCalendarPlace(), inApp);
  act(() => result.current.select(dayjs("2027-02-05")));
  const hidden = vi.spyOn(document, "hidden", "get").mockReturnValue(true);
  document.dispatchEvent(new Event("visibilitychange"));
  hidden.mockRestore();
  vi.stubGlobal("ResizeObserver", class {});
  vi.resetModules();
  const next = await import("./useCalendarPlace");
  expect(machineFormat(renderHook(() => next.useCalendarPlace(), inApp).result.current.day!)).toBe(
    "2027-02-05",
  );
});

test("whoever comes back from another screen finds the chosen day, and who opens a calendar anew today", () => {
  const { result, unmount } = renderHook(() => useCalendarPlace(), inApp);
  act(() => result.current.select(dayjs("2027-02-05")));
  const left = window.history.state;
  window.history.pushState({ key: "chat", idx: 1 }, "");
  unmount();
  const dayFound = () => renderHook(() => useCalendarPlace(), inApp).result.current.day;
  expect(dayFound()).toBeUndefined();
  window.history.replaceState(left, "");
  expect(machineFormat(dayFound()!)).toBe("2027-02-05");
  vi.useFakeTimers({ now: Date.now() + 24 * 60 * 60_000 });
  expect(dayFound()).toBeUndefined();
});

test("a calendar that stayed open begins with today for whoever comes back to it on a later day", () => {
  vi.useFakeTimers({ now: new Date("2027-01-08T10:00:00") });
  const { unmount } = renderHook(() => useCalendarPlace(), inApp);
  vi.setSystemTime(new Date("2027-01-11T10:00:00"));
  const left = window.history.state;
  window.history.pushState({ key: "a chat", idx: 1 }, "");
  unmount();
  window.history.replaceState(left, "");
  expect(machineFormat(renderHook(() => useCalendarPlace(), inApp).result.current.ctx)).toBe("2027-01-11");
});
