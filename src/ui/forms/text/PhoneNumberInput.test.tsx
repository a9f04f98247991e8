import { fireEvent, render, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { useState } from "react";
import { expect, test } from "vitest";
import { justDigits } from "../../../core/support/numbers/digits";
import PhoneNumberInput from "./PhoneNumberInput";
import { meantPhone, storedPhone } from "./typedPhone";

let number = "";
function Form({ stored = "", home, isConfirmed }: { stored?: string; home: string; isConfirmed?: boolean }) {
  const [typed, setTyped] = useState(() => storedPhone(stored, home));
  const meant = meantPhone(typed, home, isConfirmed);
  number = meant.number;
  return <PhoneNumberInput label="Mobile" {...{ typed, meant, home }} onChange={setTyped} />;
}

const type = (text: string) => fireEvent.change(screen.getByRole("textbox"), { target: { value: text } });
const choose = (country: string) =>
  fireEvent.change(screen.getByRole("combobox"), { target: { value: country } });

const expectNumber = (whole: string, country: string) => {
  expect(justDigits(number)).toBe(justDigits(whole));
  expect(screen.getByRole("combobox")).toHaveProperty("value", country);
};

test.each([
  ["de", "", "0171 5550100", "+49 0171 5550100", "DE"],
  ["de", "", "1715550100", "+49 1715550100", "DE"],
  ["us", "", "0049 171 5550100", "+49 171 5550100", "DE"],
  ["us", "", "011 49 171 5550100", "+49 171 5550100", "DE"],
  ["us", "", "(+49) 171 5550100", "+49 171 5550100", "DE"],
  ["us", "", "\u202a+49 171 5550100", "+49 171 5550100", "DE"],
  ["jp", "", "＋４９ 171 5550100", "+49 171 5550100", "DE"],
  ["it", "", "011 555 1234", "+39 011 555 1234", "IT"],
  // The area stands in Jamaica's code already.
  ["jm", "", "876 555 0123", "+1 876 555 0123", "JM"],
  ["jm", "", "555 0123", "+1 876 555 0123", "JM"],
  ["us", "+44 20 7946 0000", "20 7946 0001", "+44 20 7946 0001", "GB"],
  // Only the "+" is missing, which some leave away.
  ["de", "", "491717654321", "+49 1717654321", "DE"],
  ["us", "", "491717654321", "+49 1717654321", "DE"],
  ["us", "", "(49) 171 7654321", "+49 171 7654321", "DE"],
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
])("in %s with %j stored, %j is %s", (home, stored, typed, whole, country) => {
  render(<Form stored={stored} home={home} />);
  expect(justDigits(number)).toBe(justDigits(stored));
  type(typed);
  expectNumber(whole, country);
  expect(screen.getByRole("textbox")).toHaveProperty("value", typed);
});

test("whoever signs up can leave away the plus wherever they live, until they choose a country", () => {
  render(<Form home="us" isConfirmed />);
  type("61412345678");
  expectNumber("+61 412345678", "AU");
  choose("GB");
  type("77511173460");
  expectNumber("+44 77511173460", "GB");
});

test("an American number stays at home while it is half typed, and again without its digit too many", () => {
  render(<Form home="us" isConfirmed />);
  type("626555012");
  expectNumber("+1 626555012", "US");
  // This is a whole one in Indonesia.
  type("62655501233");
  expectNumber("+62 655501233", "ID");
  type("6265550123");
  expectNumber("+1 6265550123", "US");
});

test.each([
  ["BR", "(31) 98765-4321", "+55 31987654321"],
  ["CN", "132 1234 5678", "+86 13212345678"],
  ["US", "626 555 01233", "+1 62655501233"],
  ["PR", "787 555 0123", "+1 7875550123"],
  // This has its country code, and another country takes the place of that.
  ["AT", "0049 171 5550100", "+43 171 5550100"],
  ["IE", "447751117346", "+353 7751117346"],
  ["CA", "+1 416 555 0123", "+1 416 555 0123"],
  ["US", "+18765550123", "+1 876 555 0123"],
])("whoever chooses %s after typing %j means %s", (country, typed, whole) => {
  render(<Form home="us" isConfirmed />);
  type(typed);
  choose(country);
  expectNumber(whole, country);
});

test("the arrow keys lead past Canada to China, and every digit stays", () => {
  render(<Form home="us" isConfirmed />);
  type("132 1234 5678");
  choose("CA");
  choose("CN");
  expectNumber("+86 132 1234 5678", "CN");
});

test("a number that was stored without its country gets the one that is chosen", () => {
  render(<Form stored="212 5550123" home="de" />);
  expect(screen.getByRole("combobox")).toHaveProperty("value", "");
  expect(screen.getAllByRole("option")[1]).toHaveProperty("value", "DE");
  choose("DE");
  expectNumber("+49 212 5550123", "DE");
});

test("whoever comes from the field before types the number at once", async () => {
  const user = userEvent.setup();
  render(<Form home="de" />);
  await user.tab();
  expect(document.activeElement).toBe(screen.getByRole("combobox"));
  await user.keyboard("0171 5550100");
  expectNumber("+49 0171 5550100", "DE");
});
