import { expect, test } from "vitest";
import { metricValue } from "./metricValue";

test("a value that was chosen from suggestions reads as it did there", () => {
  const running = { label: "Running", value: "run" };
  expect([metricValue(running), metricValue([running, "Yoga"], "array")]).toEqual([
    "Running",
    "Running, Yoga",
  ]);
});
