import { fireEvent, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { Dispatch } from "../../dispatch/record/Dispatch";
import { renderWithTexts } from "../../locales/renderWithTexts";
import DispatchCarouselPage from "./DispatchCarouselPage";

const names = vi.hoisted(() => ["breakfast", "lunch", "dinner"]);
vi.mock("../../dispatch/service/useDispatches", () => ({
  useDispatches: () => ({ data: names.map((id) => Object.assign(new Dispatch(), { id })), isComplete: true }),
}));
vi.mock("../cards/DispatchCard", () => ({
  default: ({ dispatch }: { dispatch: Dispatch }) => <p>{dispatch.id}</p>,
}));

// As on a device that asks for less motion.
beforeEach(() => {
  vi.stubGlobal("matchMedia", () => ({ matches: true }));
});

const inTheMiddle = () =>
  screen.getAllByText(/./).find(({ parentElement }) => parentElement?.style.zIndex === "1")?.textContent;
const next = () => {
  fireEvent.keyDown(screen.getByRole("group"), { key: "ArrowRight" });
  return inTheMiddle();
};

test("three dispatches come to the middle one after the other", () => {
  renderWithTexts(<DispatchCarouselPage />);
  expect([inTheMiddle(), next(), next()]).toEqual(names);
});

test("a dispatch that is being read stays in the middle while another is written", () => {
  const { rerender } = renderWithTexts(<DispatchCarouselPage />);
  next();
  names.unshift("snack");
  rerender(<DispatchCarouselPage />);
  expect([inTheMiddle(), next(), next(), next(), next()]).toEqual([
    "lunch",
    "dinner",
    "snack",
    "breakfast",
    "lunch",
  ]);
});
