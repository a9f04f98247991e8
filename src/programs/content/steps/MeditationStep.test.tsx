import { fireEvent, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import MeditationStep from "./MeditationStep";

test("a meditation without a text can be done all the same", () => {
  const advance = vi.fn();
  renderWithTexts(<MeditationStep content={{ title: "Just sit", time: 5 }} advance={advance} />);
  fireEvent.click(screen.getByRole("button", { name: "I completed already" }));
  expect(advance).toHaveBeenCalledWith(1);
});
