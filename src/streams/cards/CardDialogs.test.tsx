import { Dialog } from "@mui/material";
import { render, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { expect, test } from "vitest";
import { CardDialogs, useCardDialogs } from "./CardDialogs";

function Picture() {
  const { open } = useCardDialogs();
  const draw = (close: () => void) => (
    <Dialog open>
      <button type="button" onClick={close}>
        Close
      </button>
    </Dialog>
  );
  return (
    <button type="button" onClick={() => open(draw)}>
      Picture
    </button>
  );
}

test("a list stays where it is when a post closes whose picture is partly out of sight", async () => {
  render(
    <CardDialogs>
      <div data-testid="list">
        <Picture />
      </div>
    </CardDialogs>,
  );
  const user = userEvent.setup();
  const list = screen.getByTestId("list");
  const picture = screen.getByRole("button", { name: "Picture" });
  await user.click(picture);
  list.scrollTop = 100;
  // As browsers do.
  picture.addEventListener("focus", () => {
    list.scrollTop = 299;
  });
  await user.click(screen.getByRole("button", { name: "Close" }));
  expect(document.activeElement).toBe(picture);
  expect(list.scrollTop).toBe(100);
});
