import { fireEvent, screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { renderWithTexts } from "../../locales/renderWithTexts";
import ConfirmDeleteButton from "./ConfirmDeleteButton";

test.each(["button", "list"])("a double click on the %s form deletes nothing", (variant) => {
  let deletions = 0;
  renderWithTexts(<ConfirmDeleteButton variant={variant} onDelete={() => deletions++} />);
  fireEvent.click(screen.getByRole("button", { name: "Delete" }), { detail: 1 });
  const confirm = screen.getByRole("button", { name: "Confirm remove" });
  fireEvent.click(confirm, { detail: 2 });
  expect(deletions).toBe(0);
  fireEvent.click(confirm, { detail: 1 });
  expect(deletions).toBe(1);
});
