import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { Dispatch } from "../record/Dispatch";
import { followsToday, withLastYear, withoutPlans } from "./lastYear";

// The 25th has just begun where it comes first, and nowhere else.
beforeEach(() => void vi.useFakeTimers({ now: new Date("2026-12-24T10:05:00Z") }));
afterEach(() => void vi.useRealTimers());

const days = "from 2025-12-24 to 2026-12-25";

test.each([
  ["all users, all swimlanes", `all users, all swimlanes ${days} desc`],
  ["given user [2026-1-a] asc created limit 9", `given user [2026-1-a] ${days} asc created limit 109`],
  [
    "all users where body is 'from today' limit 1 status in [draft]",
    `all users ${days} where body is 'from today' desc limit 101 status in [draft]`,
  ],
  ["given dispatch-labels [limit 2]", `given dispatch-labels [limit 2] ${days} desc`],
  ...[
    "given dispatch [a], given batch [b] asc",
    "current user from 2024-03-05 to +28 days limit 3",
    "all users -7 to +7 days",
    "all users all time",
    "id:5f",
    "all",
  ].map((query) => [query, query]),
])("%s is asked as %s", (query, asked) => {
  expect(withLastYear(query!)).toBe(asked);
});

test("what is planned for tomorrow waits for it, what is written there counts", () => {
  const [written, planned, ahead, today] = [
    { when: "2026-12-25", createdAt: "2026-12-24T10:02:00Z" },
    { when: "2026-12-25", createdAt: "2026-12-20T10:30:00Z" },
    { when: "2026-12-25", createdAt: "2026-12-24T10:02:00Z", startTime: "2026-12-25T07:00:00Z" },
    { when: "2026-12-24", createdAt: "2026-12-20T10:30:00Z" },
  ].map((fields) => Object.assign(new Dispatch(), fields));
  const all = [written!, planned!, ahead!, today!];
  expect(withoutPlans("all users", all)).toEqual([written, today]);
  expect(withoutPlans("all users limit 1", all)).toEqual([written]);
  expect(withoutPlans("all users from today to +7 days", all)).toBe(all);
});

test.each([
  ["all users from today", true],
  ["all users -7 to 0 days", true],
  ["given user [2026-1-a]", true],
  ["all users from -1 week to today", true],
  ["all users from 2024-03-05 to -7 days", false],
  ["current user from 2024-03-05 to +28 days limit 3", false],
  ["all users from 2024-03-05 to 2024-03-12", false],
  ["id:5f01-7a", false],
  ["all users all time where body is 'today'", false],
])("whether %s selects others tomorrow: %s", (query, expected) => {
  expect(followsToday(query)).toBe(expected);
});
