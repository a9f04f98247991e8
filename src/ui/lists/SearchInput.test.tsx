import { act, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { useState } from "react";
import { expect, test } from "vitest";
import { renderWithTexts } from "../../locales/renderWithTexts";
import SearchInput from "./SearchInput";

function People() {
  const [text, setText] = useState<string>();
  // Under a finger, buttons take no focus.
  const keepFocus = (event: React.MouseEvent) => event.preventDefault();
  return (
    <>
      <SearchInput filter={text} change={setText} found={undefined} />
      <button type="button">Active</button>
      <ul onMouseDown={keepFocus}>
        <li>
          <button type="button">Ann</button>
        </li>
      </ul>
    </>
  );
}

test.each([
  { pressed: "Ann", found: "bob" },
  { pressed: "Active", found: "annbob" },
])("after a press on $pressed, the search for ann becomes $found", async ({ pressed, found }) => {
  const user = userEvent.setup();
  renderWithTexts(<People />);
  const field = screen.getByRole<HTMLInputElement>("textbox");
  await user.type(field, "ann");
  await user.click(screen.getByRole("button", { name: pressed }));
  act(() => field.focus());
  await user.keyboard("bob");
  expect(field.value).toBe(found);
});
