/*
 * Checks which tabs a task offers once `readContent` has read it, and that the chooser opens on a
 * workout, so that "Next" can be pressed.
 */
import { screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import { readContent } from "../../content/readContent";
import TaskChooser from "./TaskChooser";

const light = [{ title: "Walk" }];
const intense = [{ title: "Run" }];

// In the first row the nameless tab must not count, or `tabsOf` would not turn to the keys of
// `variants`. In the last one a single named tab is enough to keep "Light" out, although it has
// workouts.
test.each([
  { chooser: [{}], variants: { light, intense }, tabs: ["Light", "Intense"] },
  { chooser: [], variants: { light: [], intense }, tabs: ["Intense"] },
  {
    chooser: [{ variant: "light" }, { variant: "intense" }],
    variants: { light: [], intense },
    tabs: ["Intense"],
  },
  { chooser: [{}, { variant: "intense" }], variants: { light, intense }, tabs: ["Intense"] },
])("the tabs $chooser lead to workouts as $tabs", ({ tabs, ...task }) => {
  const [read] = readContent({ tasks: [task] }).tasks!;
  renderWithTexts(<TaskChooser task={read!} start={vi.fn()} />);
  expect(screen.queryAllByRole("tab").map((tab) => tab.textContent)).toEqual(tabs);
  expect(screen.getByRole("button", { name: "Next" })).toHaveProperty("disabled", false);
});
