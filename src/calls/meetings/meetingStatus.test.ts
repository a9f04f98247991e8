import { expect, test, vi } from "vitest";
import { meetingStatus } from "./meetingStatus";

test.each([
  ["09:54:59", "early"],
  ["09:55:00", "live"],
  ["10:35:00", "live"],
  ["10:35:01", "late"],
])("at %s a meeting from 10:00 to 10:30 is %s", (time, status) => {
  vi.useFakeTimers({ toFake: ["Date"], now: new Date(`2026-03-04T${time}Z`) });
  expect(meetingStatus("2026-03-04T10:00:00Z", "2026-03-04T10:30:00Z")).toBe(status);
});

test.each([
  [undefined, undefined],
  ["2000-01-01T10:00:00Z", null],
  ["soon", "later"],
])("a meeting from %s to %s can always be joined", (start, end) => {
  expect(meetingStatus(start, end)).toBe("live");
});
