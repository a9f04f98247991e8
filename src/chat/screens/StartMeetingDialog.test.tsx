import { fireEvent, screen } from "@testing-library/react";
import { useState } from "react";
import { expect, test, vi } from "vitest";
import { renderWithTexts } from "../../locales/renderWithTexts";
import StartMeetingDialog from "./StartMeetingDialog";

function Chat({ start }: { start: (title: string) => void }) {
  const [isOpen, setOpen] = useState(true);
  const close = (title: string) => {
    setOpen(false);
    start(title);
  };
  return <StartMeetingDialog open={isOpen} onClose={close} onCancel={() => {}} />;
}

test("a double click on the button starts one meeting: the dialog is still closing", () => {
  const start = vi.fn();
  renderWithTexts(<Chat start={start} />);
  fireEvent.change(screen.getByRole("textbox"), { target: { value: "Plan" } });
  const button = screen.getByRole("button", { name: "Start" });
  fireEvent.click(button);
  fireEvent.click(button);
  expect(start.mock.calls).toEqual([["Plan"]]);
});
