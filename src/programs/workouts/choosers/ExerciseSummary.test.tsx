/*
 * Checks that the summary's heading follows the given level. Without one the "default" profile
 * counts, though "easy" comes first in the list.
 */
import { screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import ExerciseSummary from "./ExerciseSummary";

const document = {
  task: { en: { title: "Squats" } },
  profiles: [
    { level: "easy", low: 5, countUnit: "repetitions" },
    { level: "default", low: 10, countUnit: "repetitions" },
    { level: "hard", sets: 3, low: 20, countUnit: "repetitions" },
  ],
};

// The profiles give only `low`, which `normalize` takes for both bounds, so "hard" reads 20 and
// not a range.
test.each([
  [undefined, "10 REPS"],
  ["hard", "20 REPS x 3"],
])("an exercise of the level %s announces %s, as it is played", (level, text) => {
  renderWithTexts(<ExerciseSummary document={document} level={level} showMore={vi.fn()} />);
  expect(screen.getByRole("heading").textContent).toBe(text);
});
