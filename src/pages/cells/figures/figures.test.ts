import { expect, test } from "vitest";
import { type DashboardConnection, dashboardCards, statusText } from "./dashboardCards";
import { progressDay } from "./progressDay";

const period = {
  start: "2024-03-04",
  length: 10,
  min: -3,
  max: 2,
  background: "teal",
  match: { pre: "in $day days", active: "now", post: "over", "3": "third" },
};

test.each([
  { date: "2024-03-07", shown: { day: 3, percent: 30, isActive: true, text: "third" } },
  { date: "2024-03-02", shown: { day: -2, percent: 0, isActive: false, text: "in 2 days" } },
  { date: "2024-03-04", shown: { day: 0, percent: 0, isActive: false, text: "now" } },
  { date: "2024-03-06T15:00", shown: { day: 3, percent: 30, isActive: true, text: "third" } },
  { date: "2024-03-14", shown: { day: 10, percent: 100, isActive: false, text: "now" } },
  { date: "2024-03-16", shown: { day: 12, percent: 100, isActive: false, text: "over" } },
  { date: "2024-03-17", shown: undefined },
  { date: "2024-02-29", shown: undefined },
  { date: "2024-03-07", without: "min", shown: undefined },
  { date: "2024-03-07", without: "start", shown: undefined },
])("the period on $date, without $without", ({ date, without = "", shown }) => {
  expect(
    progressDay(new Date(`${date}${date.includes("T") ? "" : "T00:00"}`), {
      ...period,
      [without]: undefined,
    }),
  ).toEqual(shown);
});

test("what is still to do comes first, and what is hidden when done is left out", () => {
  const card = (title: string, state: unknown, ifComplete?: "hide") => ({
    source: "s",
    apply: "",
    title,
    options: { ifComplete } satisfies DashboardConnection["options"],
    dataAll: { values: { today: 3 }, dispatches: {}, states: { today: state } },
  });
  const series = [
    card("done", true),
    card("a", false),
    card("gone", true, "hide"),
    card("odd", 7),
    card("b", false),
  ];
  const cards = dashboardCards({ series, labels: [{ key: "today", label: "", iso: "" }] });
  expect(cards.map(({ connection }) => connection.title)).toEqual(["a", "b", "done"]);
});

test("a card's number reads as the org says", () => {
  const options = { zero: "none yet", plural: "glasses" };
  expect([0, 1, 3].map((value) => statusText(value, options))).toEqual(["none yet", undefined, "3 glasses"]);
});
