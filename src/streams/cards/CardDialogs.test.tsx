import { Dialog } from "@mui/material";
import { fireEvent, render, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { expect, test } from "vitest";
import { CardDialogs, useCardDialogs } from "./CardDialogs";
import TapArea from "./TapArea";

const draw = (close: () => void) => (
  <Dialog open>
    <button type="button" onClick={close}>
      Close
    </button>
  </Dialog>
);

function Picture() {
  const { open } = useCardDialogs();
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

function Text() {
  const { open } = useCardDialogs();
  return <TapArea onClick={() => open(draw)}>Soup tonight</TapArea>;
}

test("whoever opens a post by a screen reader's press on its text comes back to it", async () => {
  render(
    <CardDialogs>
      <Picture />
      <Text />
    </CardDialogs>,
  );
  screen.getByRole("button", { name: "Picture" }).focus();
  const text = screen.getByText("Soup tonight");
  fireEvent.click(text, { detail: 0 });
  await userEvent.click(screen.getByRole("button", { name: "Close" }));
  expect(document.activeElement).toBe(text);
});
