import { fireEvent, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { Dispatch } from "../../dispatch/record/Dispatch";
import { renderWithTexts } from "../../locales/renderWithTexts";
import DispatchCarouselPage from "./DispatchCarouselPage";

const names = vi.hoisted(() => ["breakfast", "lunch", "dinner"]);
vi.mock("../../dispatch/service/useDispatches", () => {
  const data = names.map((id) => Object.assign(new Dispatch(), { id }));
  return { useDispatches: () => ({ data, isComplete: true }) };
});
vi.mock("../cards/DispatchCard", () => ({
  default: ({ dispatch }: { dispatch: Dispatch }) => <p>{dispatch.id}</p>,
}));

test("three dispatches come to the middle one after the other", () => {
  // As on a device that asks for less motion.
  vi.stubGlobal("matchMedia", () => ({ matches: true }));
  renderWithTexts(<DispatchCarouselPage />);
  const inTheMiddle = () =>
    screen.getAllByText(/./).find(({ parentElement }) => parentElement?.style.zIndex === "1")?.textContent;
  const seen = names.map(() => {
    const name = inTheMiddle();
    fireEvent.keyDown(screen.getByRole("group"), { key: "ArrowRight" });
    return name;
  });
  expect(seen).toEqual(names);
});
