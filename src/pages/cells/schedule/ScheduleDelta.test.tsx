/*
 * Checks that decimal hours are shown as clock times followed by their length in words.
 */
import { expect, test } from "vitest";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import ScheduleDelta from "./ScheduleDelta";

// 10.08333 is slightly less than 10:05, so the second row fails if minutes are cut off.
test.each([
  ["8.25000-9.00000", "8:15-9:00am 45 minutes"],
  ["8.50000-10.08333", "8:30-10:05am 1 hour 35 minutes"],
])("%s is shown as long as it is", (value, shown) => {
  expect(renderWithTexts(<ScheduleDelta value={value} />).container.textContent).toBe(shown);
});
