import { screen, waitFor } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { useState } from "react";
import { expect, test } from "vitest";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import { followPresses } from "../../../ui/focus/followPresses";
import MemberStatusCell from "./MemberStatusCell";

function Cell() {
  const [isAdding, setAdding] = useState(false);
  const adding = isAdding ? { value: true, isChanging: true } : undefined;
  return <MemberStatusCell adding={adding} onAdd={() => setAdding(true)} />;
}

test("whoever adds somebody by keyboard stays there, and hears how it goes", async () => {
  followPresses();
  renderWithTexts(<Cell />);
  const user = userEvent.setup();
  await user.tab();
  await user.keyboard("{Enter}");
  screen.getByRole("button", { name: "Confirm" }).focus();
  await user.keyboard("{Enter}");
  await waitFor(() => expect(document.activeElement).toBe(screen.getByRole("status")));
  expect(document.activeElement!.textContent).toBe("pending");
});
