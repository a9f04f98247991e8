import { fireEvent, screen } from "@testing-library/react";
import { useState } from "react";
import { expect, test } from "vitest";
import { AppContext } from "../../../core/server/AppContext";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import PhoneField from "./PhoneField";

let stored: unknown;
function Form({ mobile }: { mobile: string }) {
  const [value, setValue] = useState<unknown>(mobile);
  stored = value;
  return <PhoneField field="mobile" label="Mobile" value={value} change={(_, next) => setValue(next)} />;
}

test("a number is typed as at home, stored whole, and stands beside its country code once it is left", () => {
  renderWithTexts(<Form mobile="+49 171 5550100" />);
  const input = screen.getByRole("textbox");
  expect(input).toHaveProperty("value", "171 5550100");
  const enter = (text: string) => {
    fireEvent.change(input, { target: { value: text } });
    fireEvent.blur(input);
  };
  enter("0171 5550101");
  expect(stored).toBe("+49 171 5550101");
  enter("+44 20 7946 0000");
  expect(input).toHaveProperty("value", "20 7946 0000");
  enter("20 7946");
  expect(screen.getByRole("alert").textContent).toMatch(/^Please enter the whole number/);
  enter("020 7946 0001");
  expect(screen.queryByRole("alert")).toBeNull();
  expect(stored).toBe("+44 20 7946 0001");
});

test.each([
  ["BR", "(11) 96123-4567", "+55 11 96123 4567"],
  ["CN", "132 1234 5678", "+86 132 1234 5678"],
  ["FR", "06 12 34 56 78", "+33 6 12 34 56 78"],
  ["CA", "416 555 0123", "+1 416 555 0123"],
  ["GB", "\u202a020 7946 0000\u202c", "+44 20 7946 0000"],
])("whoever chooses %s once they have left %j keeps both", (country, typed, whole) => {
  renderWithTexts(<Form mobile="" />);
  const input = screen.getByRole("textbox");
  fireEvent.change(input, { target: { value: typed } });
  fireEvent.blur(input);
  fireEvent.change(screen.getByRole("combobox"), { target: { value: country } });
  expect(stored).toBe(whole);
  fireEvent.blur(input);
  expect(input).toHaveProperty("value", typed);
  expect(screen.getByRole("combobox")).toHaveProperty("value", country);
});

test("a digit that is typed and deleted again changes nothing", () => {
  renderWithTexts(<Form mobile="+49 151 23456701" />);
  for (const text of ["151 234567017", "151 23456701"]) {
    fireEvent.change(screen.getByRole("textbox"), { target: { value: text } });
  }
  expect(stored).toBe("+49 151 23456701");
});

test.each([
  ["617-555-0123", "(617) 555-0199", "+1 617 555 0199"],
  ["49 171 5550100", "0171 5550101", "+49 171 5550101"],
])("whoever has %j themselves and types %j means %s", (own, typed, whole) => {
  AppContext.profile = { mobile: own };
  renderWithTexts(<Form mobile="" />);
  fireEvent.change(screen.getByRole("textbox"), { target: { value: typed } });
  expect(stored).toBe(whole);
});
