/*
 * Walks the editor's toolbar by keyboard alone, on a page set from right to left, and checks where
 * the focus ends.
 */
import { screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { expect, onTestFinished, test, vi } from "vitest";
import { renderWithTexts } from "../../locales/renderWithTexts";
import QuillEditor from "./QuillEditor";

test("the arrow keys lead along the tools, also in Arabic, and through the headings to the second one", async () => {
  document.dir = "rtl";
  onTestFinished(() => {
    document.dir = "";
  });
  const user = userEvent.setup();
  renderWithTexts(<QuillEditor id="page" display="" onChange={vi.fn()} />);
  document.querySelector<HTMLElement>(".ql-link")!.focus();
  // Home goes to place 0, right to 1, left back to 0. With mirrored arrows, right would stay at 0
  // and left would end at 1.
  await user.keyboard("{Home}{ArrowRight}{ArrowLeft}");
  expect(document.activeElement).toBe(screen.getByRole("button", { name: "Heading" }));
  await user.keyboard("{Enter}{ArrowDown}{ArrowDown}");
  expect(document.activeElement).toBe(document.querySelector('.ql-header [data-value="2"]'));
});
