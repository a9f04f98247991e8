/*
 * Checks that of two presses on fully transparent controls exactly one reaches the microphone.
 */
import { fireEvent, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import RoomControls from "./RoomControls";

/**
 * The mock's factory is moved above the imports, so the function it uses must be as well.
 */
const toggleMicrophone = vi.hoisted(() => vi.fn());
vi.mock("../room/VideoProvider", () => ({ useVideo: () => ({ connection: { toggleMicrophone } }) }));

test("controls that nobody sees take the press of a screen reader, and no finger's", () => {
  renderWithTexts(
    <div>
      <style>{".video-controls { opacity: 0 }"}</style>
      <RoomControls />
    </div>,
  );
  const press = (pointerType: string) => {
    const button = screen.getByRole("button", { name: "Unmute Audio" });
    fireEvent.pointerDown(button, { pointerType });
    // A detail of 1 marks a tap; with 0 the click would pass unchecked.
    fireEvent.click(button, { detail: 1 });
  };
  press("mouse");
  press("touch");
  expect(toggleMicrophone).toHaveBeenCalledOnce();
});
