/*
 * Checks on both forms of the button that the second click of a double click doesn't confirm,
 * while a later single click does.
 */
import { fireEvent, screen } from "@testing-library/react";
import { beforeAll, expect, test } from "vitest";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { followDoubleClicks } from "../dialogs/doubleClicks";
import ConfirmDeleteButton from "./ConfirmDeleteButton";

beforeAll(followDoubleClicks);

/**
 * `detail` is the browser's count of clicks in a row: 2 marks the second half of a double click.
 */
function press(button: Element, detail: number) {
  fireEvent.pointerDown(button);
  fireEvent.click(button, { detail });
}

test.each(["button", "list"])("a double click on the %s form deletes nothing", (variant) => {
  let deletions = 0;
  renderWithTexts(<ConfirmDeleteButton variant={variant} onDelete={() => deletions++} />);
  press(screen.getByRole("button", { name: "Delete" }), 1);
  const confirm = screen.getByRole("button", { name: "Confirm remove" });
  press(confirm, 2);
  expect(deletions).toBe(0);
  press(confirm, 1);
  expect(deletions).toBe(1);
});
