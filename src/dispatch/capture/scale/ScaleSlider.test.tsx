import { fireEvent, render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import CardCarousel from "../../../ui/carousels/CardCarousel";
import type { CaptureControlProps } from "../CaptureControlProps";
import ScaleSlider from "./ScaleSlider";

test.each(["mouse", "finger"])("who drags a slider by %s stays on its card", (by) => {
  vi.stubGlobal("matchMedia", () => ({ matches: true }));
  const onSelect = vi.fn();
  const slider = (
    <ScaleSlider
      {...({ component: {}, value: 5, onChange() {} } as object as CaptureControlProps)}
      marks={false}
    />
  );
  render(<CardCarousel count={1} width={300} renderCard={() => slider} onSelect={onSelect} />);
  const line = screen.getByRole("slider").closest(".MuiSlider-root")!;
  const at = (pageX: number) => ({
    changedTouches: [{ identifier: 1, pageX, pageY: 0, clientX: pageX, clientY: 0 }],
  });
  if (by === "mouse") {
    fireEvent.mouseDown(line, { clientX: 100 });
    fireEvent.mouseMove(document, { clientX: 50 });
    fireEvent.mouseUp(document);
  } else {
    fireEvent.touchStart(line, at(100));
    fireEvent.touchMove(line, at(50));
    fireEvent.touchEnd(line, at(50));
  }
  expect(onSelect).not.toHaveBeenCalled();
});

test("a finger that starts on a locked slider scrolls the page in any direction", () => {
  const props = { component: {}, value: 5, disabled: true, onChange() {} } as object as CaptureControlProps;
  render(<ScaleSlider {...props} marks={false} />);
  expect(fireEvent.touchMove(screen.getByRole("slider"))).toBe(true);
});
