/*
 * Checks the weight and length inputs through the page, as somebody types, taps and tabs in them.
 * The tests compare two things: the text in the box, which follows the chosen unit and language,
 * and the numbers collected in `reports`, which are in kilograms or centimetres throughout. A
 * `rerender` with another value plays the stored value changing from outside.
 */
import { screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { beforeEach, expect, test } from "vitest";
import { spokenLanguage } from "../../../core/support/platform/spokenLanguage";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import LengthInput from "../LengthInput";
import WeightInput from "../WeightInput";

// The chosen unit outlasts the input it was chosen in, so without this the first test's pounds
// would greet the next one, which expects "80.0" in kilograms.
beforeEach(() => localStorage.clear());

test("a weight is typed in the chosen unit and reported in kilograms", async () => {
  const reports: (number | undefined)[] = [];
  const user = userEvent.setup();
  const input = (value: number) => (
    <WeightInput value={value} onChange={(kilograms) => reports.push(kilograms)} />
  );
  // Starts with 0 and gets 80 before anything is typed, so the box has to take over the later
  // value.
  const { rerender } = renderWithTexts(input(0));
  rerender(input(80));
  await user.click(screen.getByRole("button", { name: "LBS" }));
  expect(screen.getByRole("textbox")).toHaveProperty("value", "176.4");
  // Switching the unit changes only what is shown. Reporting the rounded text would shift the
  // stored weight: 176.4 × 0.453592 is about 80.01, not 80.
  expect(reports).toEqual([]);
  await user.clear(screen.getByRole("textbox"));
  await user.type(screen.getByRole("textbox"), "150");
  expect(reports.at(-1)).toBe(68.0388);
  // Once something has been typed, a value from outside no longer replaces it; 12 kg would
  // otherwise show as about 26.5 pounds.
  rerender(input(12));
  expect(screen.getByRole("textbox")).toHaveProperty("value", "150");
});

test("an emptied box is no weight, and what is stored takes the place of what a form begins with", async () => {
  const reports: (number | undefined)[] = [];
  const input = (value: number) => <WeightInput value={value} onChange={(amount) => reports.push(amount)} />;
  const { rerender } = renderWithTexts(input(70));
  rerender(input(80));
  expect(screen.getByRole("textbox")).toHaveProperty("value", "80.0");
  await userEvent.clear(screen.getByRole("textbox"));
  // Exactly one report: neither the first value nor its replacement by 80 counts as a change, and
  // an empty box is `undefined`, not 0.
  expect(reports).toEqual([undefined]);
});

test("the next length input opens in the unit chosen for a weight, with feet and inches", async () => {
  const reports: (number | undefined)[] = [];
  const user = userEvent.setup();
  // This input stays on the page beside the length, which is why the boxes are found by their
  // names further down.
  renderWithTexts(<WeightInput onChange={() => {}} />);
  await user.click(screen.getByRole("button", { name: "LBS" }));
  renderWithTexts(<LengthInput value={180} onChange={(centimetres) => reports.push(centimetres)} />);
  expect(screen.getByRole("textbox", { name: "FT" })).toHaveProperty("value", "5");
  await user.clear(screen.getByRole("textbox", { name: "IN" }));
  // Empty inches count as 0 while the feet remain: 5 × 12 = 60 inches, and 60 × 2.54 = 152.4.
  expect(reports).toEqual([152.4]);
  // Inches above 11 are accepted and added to the feet: 60 + 14 = 74 inches, and 74 × 2.54 =
  // 187.96.
  await user.type(screen.getByRole("textbox", { name: "IN" }), "14");
  expect(reports.at(-1)).toBe(187.96);
});

test("a length is what was typed, wherever the tap put the caret", async () => {
  const reports: (number | undefined)[] = [];
  renderWithTexts(<LengthInput onChange={(centimetres) => reports.push(centimetres)} />);
  // Puts the caret at the very start. With a real 0 in the box the digits would land before it and
  // read 810.
  await userEvent.type(screen.getByRole("textbox"), "81", {
    initialSelectionStart: 0,
    initialSelectionEnd: 0,
  });
  expect(reports.at(-1)).toBe(81);
});

test.each([
  { pressed: "before", find: (box: HTMLElement) => box },
  { pressed: "on the unit of", find: (box: HTMLElement) => box.parentElement! },
])(
  "what is typed after a tap $pressed an amount takes its place, and after the next one it stands before it",
  async ({ find }) => {
    const user = userEvent.setup();
    renderWithTexts(<WeightInput value={72.4} onChange={() => {}} />);
    const box = screen.getByRole("textbox");
    // Offset 0 puts the caret before the first digit, the case in which `selectAmount` selects the
    // whole amount on the click.
    const tap = (target = box) => user.pointer({ keys: "[MouseLeft]", target, offset: 0 });
    await tap(find(box));
    await user.keyboard("73");
    expect(screen.getByRole("textbox")).toHaveProperty("value", "73");
    // The box has the focus by now, so `selectAmount` returns early and the caret stays in front:
    // "1" before "73" gives "173".
    await tap();
    await user.keyboard("1");
    expect(screen.getByRole("textbox")).toHaveProperty("value", "173");
  },
);

test.each(["73", ".5"])("Tab leads to an amount's unit, and %s typed there is the amount", async (typed) => {
  const user = userEvent.setup();
  renderWithTexts(<WeightInput value={72.4} onChange={() => {}} />);
  await user.tab();
  // The button of the unit in use is disabled, so in kilograms LBS is the one that can take the
  // focus.
  expect(document.activeElement).toBe(screen.getByRole("button", { name: "LBS" }));
  // The first key reaches the unit switch, whose key handler moves the focus to the box before the
  // character is inserted. The old 72.4 is replaced, not added to.
  await user.keyboard(typed);
  expect(screen.getByRole("textbox")).toHaveProperty("value", typed);
});

test("a stored weight or length reads as its writer typed it", async () => {
  spokenLanguage.code = "de";
  const reports: (number | undefined)[] = [];
  renderWithTexts(<WeightInput value={80.5} onChange={(kilograms) => reports.push(kilograms)} />);
  const input = screen.getByRole<HTMLInputElement>("textbox", { name: "KG" });
  expect(input.value).toBe("80,5");
  // Typed at the end, this makes "80,55"; the comma is read as the decimal sign and the report is
  // an ordinary number.
  await userEvent.type(input, "5");
  expect(reports).toEqual([80.55]);
  renderWithTexts(<LengthInput value={181.5} onChange={() => {}} />);
  expect(screen.getByRole("textbox", { name: "CM" })).toHaveProperty("value", "181,5");
  // The language is shared module state that `beforeEach` doesn't reset, so the test puts it back
  // itself.
  spokenLanguage.code = "en";
});
