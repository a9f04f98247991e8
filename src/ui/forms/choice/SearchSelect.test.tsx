import { ThemeProvider } from "@mui/material/styles";
import { act, fireEvent, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { expect, test, vi } from "vitest";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import { ThemeBuilder } from "../../../shell/root/ThemeBuilder";
import SearchSelect from "./SearchSelect";

test("a phone's screen reader chooses by its press, which gives the focus to what can have it", async () => {
  const change = vi.fn();
  const options = ["Pear", "Plum"].map((display) => ({ display, value: display }));
  renderWithTexts(
    <ThemeProvider theme={ThemeBuilder.defaultTheme()}>
      <SearchSelect field="fruit" label="Fruit" value="" options={options} change={change} />
    </ThemeProvider>,
  );
  await userEvent.click(screen.getByRole("combobox"));
  const plum = screen.getByRole("option", { name: "Plum" });
  act(() => plum.focus());
  fireEvent.click(plum);
  expect(change).toHaveBeenCalledWith("fruit", "Plum");
});
