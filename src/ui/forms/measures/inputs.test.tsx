import { render, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { IntlProvider } from "react-intl";
import { beforeEach, expect, test } from "vitest";
import LengthInput from "../LengthInput";
import WeightInput from "../WeightInput";

beforeEach(() => localStorage.clear());

test("a weight is typed in the chosen unit and reported in kilograms", async () => {
  const reports: number[] = [];
  const user = userEvent.setup();
  const input = (value: number) => (
    <IntlProvider locale="en">
      <WeightInput value={value} onChange={(kilograms) => reports.push(kilograms)} />
    </IntlProvider>
  );
  const { rerender } = render(input(0));
  rerender(input(80));
  await user.click(screen.getByRole("button", { name: "LBS" }));
  expect(screen.getByRole("textbox")).toHaveProperty("value", "176.4");
  expect(reports).toEqual([]);
  await user.clear(screen.getByRole("textbox"));
  await user.type(screen.getByRole("textbox"), "150");
  expect(reports.at(-1)).toBe(68.0388);
  rerender(input(12));
  expect(screen.getByRole("textbox")).toHaveProperty("value", "150");
});

test("the next length input opens in the unit chosen for a weight, with feet and inches", async () => {
  const reports: number[] = [];
  const user = userEvent.setup();
  render(
    <IntlProvider locale="en">
      <WeightInput onChange={() => {}} />
    </IntlProvider>,
  );
  await user.click(screen.getByRole("button", { name: "LBS" }));
  render(
    <IntlProvider locale="en">
      <LengthInput value={180} onChange={(centimetres) => reports.push(centimetres)} />
    </IntlProvider>,
  );
  expect(screen.getByRole("textbox", { name: "FT" })).toHaveProperty("value", "5");
  await user.clear(screen.getByRole("textbox", { name: "IN" }));
  expect(reports).toEqual([152.4]);
  await user.type(screen.getByRole("textbox", { name: "IN" }), "14");
  expect(reports.at(-1)).toBe(187.96);
});

test("a length is what was typed, wherever the tap put the caret", async () => {
  const reports: number[] = [];
  render(
    <IntlProvider locale="en">
      <LengthInput onChange={(centimetres) => reports.push(centimetres)} />
    </IntlProvider>,
  );
  await userEvent.type(screen.getByRole("textbox"), "81", {
    initialSelectionStart: 0,
    initialSelectionEnd: 0,
  });
  expect(reports.at(-1)).toBe(81);
});
