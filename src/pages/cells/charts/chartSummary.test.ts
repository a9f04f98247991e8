import { expect, test } from "vitest";
import type { FoldedSeries } from "../series/DataSeries";
import { chartSummary } from "./chartSummary";

test.each([
  {
    what: "each point of a few days",
    titles: ["Sleep"],
    days: 3,
    told: "Sleep, Day 1: 7, Day 2: 7, Day 3: 7",
  },
  { what: "the ends of a longer time", titles: ["Sleep"], days: 90, told: "Sleep, Day 1: 7, Day 90: 7" },
  {
    what: "the ends of many lines",
    titles: ["Sleep", "Steps", "Mood"],
    days: 30,
    told: "Sleep, Day 1: 7, Day 30: 7; Steps, Day 1: 7, Day 30: 7; Mood, Day 1: 7, Day 30: 7",
  },
])("a chart tells $what", ({ titles, days, told }) => {
  const labels = Array.from({ length: days }, (_, day) => ({ key: `${day}`, label: `Day ${day + 1}` }));
  const values = Object.fromEntries(labels.map(({ key }) => [key, 7]));
  const series = titles.map((title) => ({ title, dataAll: { values } }) as unknown as FoldedSeries);
  expect(chartSummary(series, labels as never)).toBe(told);
});
