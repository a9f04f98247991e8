import { fireEvent, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { renderWithTexts } from "../../locales/renderWithTexts";
import LoginStep from "./LoginStep";
import ProvideEmailForm from "./ProvideEmailForm";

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

test.each([
  { email: "ann@club", isTaken: true },
  { email: "ann@", isTaken: false },
])("the server is asked for $email: $isTaken", ({ email, isTaken }) => {
  const next = vi.fn();
  renderWithTexts(
    <ProvideEmailForm {...{ email, next }} busy={false} interactive captcha update={() => {}} />,
  );
  fireEvent.click(screen.getByRole("checkbox"));
  fireEvent.click(screen.getByRole("button", { name: "Next" }));
  expect(next).toHaveBeenCalledTimes(isTaken ? 1 : 0);
});
