import { screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { expect, test, vi } from "vitest";
import { fakeSession } from "../../core/server/fakeSession";
import { renderWithTexts } from "../../locales/renderWithTexts";
import GlobalSearch from "./GlobalSearch";

vi.mock("./SearchResults", () => ({ default: () => null }));

test("a click beside the search closes it, also after something was typed", async () => {
  fakeSession("web");
  const close = vi.fn();
  renderWithTexts(<GlobalSearch open close={close} />);
  await userEvent.type(screen.getByRole("textbox"), "ann");
  await userEvent.click(document.querySelector(".MuiDialog-container")!);
  expect(close).toHaveBeenCalled();
});
