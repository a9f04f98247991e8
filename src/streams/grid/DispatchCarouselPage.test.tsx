import { act, fireEvent, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { fakeSession } from "../../core/server/fakeSession";
import { Dispatch } from "../../dispatch/record/Dispatch";
import { LocalDispatches } from "../../dispatch/service/LocalDispatches";
import { renderWithTexts } from "../../locales/renderWithTexts";
import DispatchCarouselPage from "./DispatchCarouselPage";

const names = vi.hoisted(() => ["breakfast", "lunch", "dinner"]);
const state = vi.hoisted(() => ({ loading: false }));
vi.mock("../../dispatch/service/useDispatches", () => ({
  useDispatches: () => ({
    ...state,
    data: names.map((id) => Object.assign(new Dispatch(), { id })),
    isComplete: true,
  }),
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

test("whoever writes a dispatch beside the first one sees it, and stays there once it is stored", () => {
  const { rerender } = renderWithTexts(<DispatchCarouselPage />);
  const isWaiting = vi.spyOn(LocalDispatches, "isWaiting").mockImplementation(({ id }) => id === "waiting");
  const seen = ["waiting", "stored", "another"].map((id) => {
    if (id === "stored") names.shift();
    names.unshift(id);
    rerender(<DispatchCarouselPage />);
    return inTheMiddle();
  });
  isWaiting.mockRestore();
  expect(seen).toEqual(["waiting", "stored", "stored"]);
});

test("whoever comes back begins with the newest, and not with what they have seen", () => {
  state.loading = true;
  const { rerender } = renderWithTexts(<DispatchCarouselPage />);
  names.unshift("news");
  state.loading = false;
  rerender(<DispatchCarouselPage />);
  expect(inTheMiddle()).toBe("news");
});

test("whoever comes back on a slow line has meanwhile what they have seen", () => {
  vi.useFakeTimers();
  state.loading = true;
  renderWithTexts(<DispatchCarouselPage />);
  act(() => void vi.advanceTimersByTime(1000));
  vi.useRealTimers();
  expect(inTheMiddle()).toBe(names[0]);
});

test("the cards fit when a tablet shows another app beside them", () => {
  state.loading = false;
  fakeSession("web");
  vi.stubGlobal("innerWidth", 820);
  renderWithTexts(<DispatchCarouselPage />);
  const width = () => screen.getAllByText(names[0]!)[0]!.parentElement!.style.width;
  const before = width();
  vi.stubGlobal("innerWidth", 375);
  act(() => void window.dispatchEvent(new Event("resize")));
  expect([before, width()]).toEqual(["450px", "290px"]);
});
