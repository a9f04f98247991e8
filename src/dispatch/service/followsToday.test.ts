import { expect, test } from "vitest";
import { followsToday } from "./followsToday";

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
