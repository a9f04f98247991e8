import { expect, test } from "vitest";
import { WorkoutData } from "../../../programs/workouts/WorkoutData";
import exercise from "./exercise";
import preAndPost from "./preAndPost";

test.each([
  ["an exercise", exercise],
  ["a stretch", preAndPost],
])("%s that is only given a number is done that often, not for minutes", (_, sections) => {
  const profiles = sections.find(({ path }) => path === "profiles") as { template?: object };
  expect(WorkoutData.lowHigh({ ...profiles.template, low: "8" })).toEqual(["8", "REPS"]);
});
