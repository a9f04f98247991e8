import { fireEvent, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { renderWithTexts } from "../../locales/renderWithTexts";
import LoginStep from "./LoginStep";

test("Enter answers one question, however long it is held", () => {
  const next = vi.fn();
  renderWithTexts(
    <LoginStep busy={false} interactive title="" submit={{ id: "button.next", text: "Next" }} onSubmit={next}>
      <input />
    </LoginStep>,
  );
  const field = screen.getByRole("textbox");
  const button = screen.getByRole("button", { name: "Next" });
  // The browser presses a button by itself, unless it is told not to.
  const isLeftToBrowser = (repeat: boolean) => fireEvent.keyDown(button, { key: "Enter", repeat });
  expect(isLeftToBrowser(true)).toBe(false);
  expect(isLeftToBrowser(false)).toBe(true);

  fireEvent.keyDown(field, { key: "Enter", repeat: true });
  expect(next).not.toHaveBeenCalled();
  fireEvent.keyDown(field, { key: "Enter" });
  expect(next).toHaveBeenCalledOnce();
});
