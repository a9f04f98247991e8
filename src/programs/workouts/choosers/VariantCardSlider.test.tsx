/*
 * Drags the carousel with the mouse across several cards and counts the vibrations on a spy that
 * stands in for the device.
 */
import { fireEvent, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { NativeBridge } from "../../../core/device/NativeBridge";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import VariantCardSlider from "./VariantCardSlider";

test("a swipe is felt once a card", () => {
  const vibrate = vi.spyOn(NativeBridge, "vibrateHaptic").mockReturnValue(undefined);
  const options = ["Run", "Row", "Rest"].map((title) => ({ title }));
  renderWithTexts(
    <VariantCardSlider options={options} defaultCursor={0} onSelect={vi.fn()} onPan={vi.fn()} />,
  );
  const at = (clientX: number) => ({ clientX, clientY: 10 });
  fireEvent.mouseDown(screen.getByRole("group"), at(800));
  // 36 moves of 10 pixels make 360, two cards of 180 each, hence two vibrations and not 36.
  for (let x = 790; x >= 440; x -= 10) fireEvent.mouseMove(document, at(x));
  expect(vibrate).toHaveBeenCalledTimes(2);
});
