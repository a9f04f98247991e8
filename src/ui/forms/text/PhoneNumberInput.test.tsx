import { fireEvent, render, screen } from "@testing-library/react";
import { useState } from "react";
import { expect, test } from "vitest";
import PhoneNumberInput from "./PhoneNumberInput";

let number = "";
function Form({ start, ...props }: { start: string; country: string; isConfirmed?: boolean }) {
  const [value, setValue] = useState(start);
  number = value;
  return <PhoneNumberInput label="Mobile" value={value} onChange={setValue} {...props} />;
}

test.each([
  ["de", "", "0171 5550100", "+49 0171 5550100", "DE"],
  ["de", "", "1715550100", "+49 1715550100", "DE"],
  ["us", "", "0049 171 5550100", "+49 171 5550100", "DE"],
  ["us", "", "011 49 171 5550100", "+49 171 5550100", "DE"],
  ["it", "", "011 555 1234", "+39 011 555 1234", "IT"],
  ["us", "+44 20 7946 0000", "20 7946 0001", "+44 20 7946 0001", "GB"],
  // Only the "+" is missing, which some leave away.
  ["de", "", "491717654321", "+49 1717654321", "DE"],
  ["us", "", "491717654321", "+49 1717654321", "DE"],
  ["us", "491717654321", "1717654322", "+49 1717654322", "DE"],
  ["us", "", "12125551234", "+1 2125551234", "US"],
  // These read as foreign numbers, too, or as whole ones.
  ["us", "", "2125551234", "+1 2125551234", "US"],
  ["de", "", "15123456789", "+49 15123456789", "DE"],
  ["de", "", "4921 1234568", "+49 4921 1234568", "DE"],
  ["pl", "", "48 362 12 34", "+48 48 362 12 34", "PL"],
  ["se", "", "46 211 12 34", "+46 46 211 12 34", "SE"],
  ["br", "", "55 99123 4567", "+55 55 99123 4567", "BR"],
  // A digit too many makes nobody a Russian or an American.
  ["gb", "", "77511173460", "+44 77511173460", "GB"],
  ["br", "", "118883821312", "+55 118883821312", "BR"],
  // What is stored was a number once, also a French one in Britain.
  ["gb", "33612345678", "612345679", "+33 612345679", "FR"],
  // Stored without its country: that is asked for, and nothing is guessed from its digits.
  ["de", "2125550123", "2125550124", "+49 2125550124", "DE"],
])("in %s with %j stored, %j is %s", (country, start, typed, whole, code) => {
  render(<Form start={start} country={country} />);
  expect(number).toBe(start);
  fireEvent.change(screen.getByRole("textbox"), { target: { value: typed } });
  expect(number).toBe(whole);
  expect(screen.getByRole("combobox")).toHaveProperty("value", code);
  fireEvent.blur(screen.getByRole("textbox"));
  expect(screen.getByRole("textbox")).toHaveProperty("value", expect.not.stringContaining("+"));
  expect(number).toBe(whole);
});

test("whoever signs up can leave away the plus wherever they live, until they choose a country", () => {
  render(<Form start="" country="us" isConfirmed />);
  fireEvent.change(screen.getByRole("textbox"), { target: { value: "61412345678" } });
  expect(number).toBe("+61 412345678");
  expect(screen.getByRole("combobox")).toHaveProperty("value", "AU");
  fireEvent.change(screen.getByRole("combobox"), { target: { value: "GB" } });
  fireEvent.change(screen.getByRole("textbox"), { target: { value: "77511173460" } });
  expect(number).toBe("+44 77511173460");
});

test("half a number stays at home while somebody looks away from it, and so does one that is typed anew", () => {
  render(<Form start="" country="us" isConfirmed />);
  const input = screen.getByRole("textbox");
  const type = (text: string) => {
    fireEvent.change(input, { target: { value: text } });
    fireEvent.blur(input);
  };
  type("626555012");
  expect(input).toHaveProperty("value", "626555012");
  // With a digit too many it is a whole one in Indonesia.
  type("62655501233");
  expect(number).toBe("+62 655501233");
  fireEvent.change(input, { target: { value: "6" } });
  type("6265550123");
  expect(number).toBe("+1 6265550123");
});

test("whoever was recognised as British stays so, also with a digit too many", () => {
  render(<Form start="" country="us" isConfirmed />);
  const input = screen.getByRole("textbox");
  fireEvent.change(input, { target: { value: "447751117346" } });
  fireEvent.blur(input);
  for (const text of ["77511173460", "77", "7", "7751117347"]) {
    fireEvent.change(input, { target: { value: text } });
  }
  expect(number).toBe("+44 7751117347");
});

test("a number that was stored without its country gets the one that is chosen", () => {
  render(<Form start="212 5550123" country="de" />);
  expect(screen.getByRole("combobox")).toHaveProperty("value", "");
  expect(screen.getAllByRole("option")[1]).toHaveProperty("value", "DE");
  fireEvent.change(screen.getByRole("combobox"), { target: { value: "DE" } });
  expect(number).toBe("+49 212 5550123");
});

test("another country takes the place of the one that was typed", () => {
  render(<Form start="" country="us" />);
  fireEvent.change(screen.getByRole("textbox"), { target: { value: "0049 171 5550100" } });
  fireEvent.change(screen.getByRole("combobox"), { target: { value: "AT" } });
  expect(number).toBe("+43 171 5550100");
});
