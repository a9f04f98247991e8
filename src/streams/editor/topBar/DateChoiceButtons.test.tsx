import { screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import DateChoiceButtons from "./DateChoiceButtons";

test("a list of days that was emptied in the console leaves the usual ones to choose", () => {
  renderWithTexts(<DateChoiceButtons config={[]} date="2026-12-29" onChange={() => {}} />);
  expect(screen.getAllByRole("button").map(({ textContent }) => textContent)).toEqual(["Yesterday", "Today"]);
});
