import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { Dispatch } from "../record/Dispatch";
import { withLastYear, withoutPlans } from "./lastYear";

beforeEach(() => void vi.useFakeTimers({ now: new Date("2026-12-24T11:00:00Z") }));
afterEach(() => void vi.useRealTimers());

test.each([
  ["all users, all swimlanes", " from 2025-12-24 to 2026-12-25 desc"],
  ["given user [2026-1-a] asc created limit 9", " from 2025-12-24 to 2026-12-25"],
  ["all users where body is 'from today'", " from 2025-12-24 to 2026-12-25 desc"],
  ["given dispatch-labels [done]", " from 2025-12-24 to 2026-12-25 desc"],
  ["given dispatch [a], given batch [b] asc", ""],
  ["current user from 2024-03-05 to +28 days", ""],
  ["all users -7 to +7 days", ""],
  ["all users all time", ""],
  ["id:5f", ""],
  ["all", ""],
])("%s is asked with the days '%s'", (query, days) => {
  expect(withLastYear(query)).toBe(query + days);
});

test("what is planned for tomorrow waits for it, what is written there counts", () => {
  const [written, planned, ahead, today] = [
    { when: "2026-12-25", createdAt: "2026-12-24T10:30:00Z" },
    { when: "2026-12-25", createdAt: "2026-12-20T10:30:00Z" },
    { when: "2026-12-25", createdAt: "2026-12-24T10:30:00Z", startTime: "2026-12-25T07:00:00Z" },
    { when: "2026-12-24", createdAt: "2026-12-20T10:30:00Z" },
  ].map((fields) => Object.assign(new Dispatch(), fields));
  const all = [written!, planned!, ahead!, today!];
  expect(withoutPlans("all users", all)).toEqual([written, today]);
  expect(withoutPlans("all users from today to +7 days", all)).toBe(all);
});
