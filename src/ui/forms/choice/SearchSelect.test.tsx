import { ThemeProvider } from "@mui/material/styles";
import { act, fireEvent, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { expect, test, vi } from "vitest";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import { ThemeBuilder } from "../../../shell/root/ThemeBuilder";
import SearchSelect from "./SearchSelect";

test.each([
  {
    by: "a screen reader's press, which gives the focus to whatever can have it",
    choose: (option: HTMLElement) => {
      act(() => option.focus());
      fireEvent.click(option);
    },
  },
  { by: "arrow keys", choose: () => userEvent.keyboard("{ArrowDown}{ArrowDown}{Enter}") },
])("chooses by $by", async ({ choose }) => {
  const change = vi.fn();
  const options = ["Pear", "Plum"].map((display) => ({ display, value: display }));
  renderWithTexts(
    <ThemeProvider theme={ThemeBuilder.defaultTheme()}>
      <SearchSelect field="fruit" label="Fruit" value="" options={options} change={change} />
    </ThemeProvider>,
  );
  const input = screen.getByRole("combobox");
  await userEvent.click(input);
  // Where a phone's screen reader comes to the list.
  expect(input.closest(`[aria-owns="${screen.getByRole("listbox").id}"]`)).toBeTruthy();
  await choose(screen.getByRole("option", { name: "Plum" }));
  expect(change).toHaveBeenCalledWith("fruit", "Plum");
});
