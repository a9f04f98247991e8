/*
 * Drives the input as a user would, inside a small owner that stores what the input reports and
 * hands it back as the new value. A test acts on the screen and then compares the collected
 * reports, the text in the field or the focus. The role tells which form is shown: "combobox"
 * while the input chooses from the list, "textbox" once it takes free text. Comparing the whole
 * array of reports also catches a choice that is reported a second time when the field is left.
 */
import { ThemeProvider } from "@mui/material/styles";
import { act, fireEvent, render, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { useState } from "react";
import { expect, test } from "vitest";
import { ThemeBuilder } from "../../shell/root/ThemeBuilder";
import AutocompleteInput, {
  type AutocompleteInputProps,
  getSuggestions,
  sortValues,
} from "./AutocompleteInput";

/**
 * The value of "Plank" shares nothing with its label, so a match by value can be told from one by
 * label.
 */
const ls = [
  ["Squat", "squat-1"],
  ["Lunge", "lunge-1"],
  ["Plank", "core"],
] as const;

/**
 * Stands in for a form: without the value coming back, the input would still see its old selection
 * and report again on blur. "Discard" restores the first value without a report. The test's props
 * are spread before `value` and `onChange`, so they can replace the entries but not this loop.
 */
function Owner({ value: first, onChange, ...props }: Partial<AutocompleteInputProps>) {
  const [value, setValue] = useState(first);
  return (
    <>
      <AutocompleteInput
        entries={ls}
        title="Exercise"
        {...props}
        value={value}
        onChange={(next) => {
          onChange?.(next);
          setValue(next);
        }}
      />
      <button type="button" onClick={() => setValue(first)}>
        Discard
      </button>
    </>
  );
}

function open(props: Partial<AutocompleteInputProps> = {}) {
  // The same array keeps growing after the return, so a test reads it after its own presses.
  const reports: unknown[] = [];
  render(
    <ThemeProvider theme={ThemeBuilder.defaultTheme()}>
      <Owner {...props} onChange={(next) => reports.push(next)} />
    </ThemeProvider>,
  );
  return { reports, user: userEvent.setup() };
}

test("suggests what holds the text in its label or value, in order of labels", () => {
  const sorted = sortValues(ls);
  expect(getSuggestions(sorted, "L").map(([label]) => label)).toEqual(["Lunge", "Plank"]);
  expect(getSuggestions(sorted, "CORE").map(([label]) => label)).toEqual(["Plank"]);
  // The blank at the end is trimmed before the search.
  expect(getSuggestions(sorted, "Lunge ").map(([label]) => label)).toEqual(["Lunge"]);
  expect(getSuggestions([["Child's pose", "pose"]], "Child’s p")).toHaveLength(1);
  const [cake, egg] = [["Kage", 1] as const, ["Æg", 2] as const];
  // Both entries can match, as "Kage" holds "ag". With room for one, the entry written with "æ"
  // must win although it stands second.
  expect(getSuggestions([cake, egg], "æg", 1)).toEqual([egg]);
  expect(getSuggestions(sorted, "l", 1)).toHaveLength(1);
  // The limit isn't applied to an empty text: all 3 entries come back in spite of the 1, and the
  // component cuts the list itself.
  expect(getSuggestions(sorted, "", 1)).toHaveLength(3);
});

test("a chosen suggestion is reported with its value", async () => {
  const { reports, user } = open();
  await user.type(screen.getByRole("combobox"), "lun");
  await user.click(screen.getByText("Lunge"));
  // Leaving the field finds the typed text equal to the selection, so the blur adds no second
  // report.
  await user.tab();
  expect(reports).toEqual([{ label: "Lunge", value: "lunge-1", $schema: "simple" }]);
  expect(screen.getByRole("combobox")).toHaveProperty("value", "Lunge");
});

test("a phone's screen reader comes from the field to its suggestions, and chooses one by its press", async () => {
  const { reports, user } = open();
  await user.click(screen.getByRole("combobox"));
  const list = screen.getByRole("listbox");
  // `closest` begins at the field itself and goes up, so the list may be owned by the field or by
  // an element around it.
  expect(screen.getByRole("combobox").closest(`[aria-owns="${list.id}"]`)).toBeTruthy();
  const option = screen.getByRole("option", { name: /Lunge/ });
  // Such a press gives the focus to whatever can have it.
  act(() => option.focus());
  fireEvent.click(option);
  expect(reports).toEqual([{ label: "Lunge", value: "lunge-1", $schema: "simple" }]);
});

// The first click selects "Squat", so the keys replace it instead of adding to it. Enter needs no
// arrow key before it, as the first suggestion is marked by itself.
test("what is typed takes the place of the choice, and Enter the suggestion that is marked", async () => {
  const { reports, user } = open({ value: { label: "Squat", value: "squat-1" } });
  await user.click(screen.getByRole("combobox"));
  await user.keyboard("lun{Enter}");
  expect(reports).toEqual([{ label: "Lunge", value: "lunge-1", $schema: "simple" }]);
});

test("the arrow keys lead through the suggestions", async () => {
  const { user } = open();
  await user.click(screen.getByRole("combobox"));
  // The first option is already marked when the list opens, so a single ArrowDown reaches the
  // second.
  const [, second] = screen.getAllByRole("option");
  await user.keyboard("{ArrowDown}");
  expect(second?.classList).toContain("Mui-focused");
});

test("a press on a field that got the focus by itself leaves its suggestions open", async () => {
  const { user } = open({ autoFocus: true });
  await user.click(screen.getByRole("combobox"));
  expect(screen.getByText("Lunge")).toBeTruthy();
});

test("who opened the suggestions by a press closes them by the next one", async () => {
  const { user } = open();
  await user.click(screen.getByRole("combobox"));
  expect(screen.getByText("Lunge")).toBeTruthy();
  await user.click(screen.getByRole("combobox"));
  // `queryByText` gives null for a text that is gone, where `getByText` would throw.
  expect(screen.queryByText("Lunge")).toBeNull();
});

test("Enter keeps a text whose suggestions were closed", async () => {
  const { reports, user } = open();
  // Escape closes the list, so Enter finds nothing marked, and "lun" is no entry in full. With the
  // list open the same keys would choose "Lunge".
  await user.type(screen.getByRole("combobox"), "lun{Escape}{Enter}");
  expect(reports).toEqual([{ label: "lun", value: "lun", $schema: "simple" }]);
});

// Case, outer blanks and the kind of apostrophe don't count. Accents may be left out, so "pate"
// finds "Pâté", but one that is typed must fit: "Bär" passes over "Bar" and stays free text.
test.each([
  { typed: "lunge ", chosen: { label: "Lunge", value: "lunge-1" } },
  { typed: "Child’s pose", chosen: { label: "Child's pose", value: "pose" } },
  { typed: "pate", chosen: { label: "Pâté", value: "liver" } },
  { typed: "Bär", chosen: { label: "Bär", value: "Bär" } },
])("an entry that is typed in full is chosen, and no other: '$typed'", async ({ typed, chosen }) => {
  const { reports, user } = open({
    entries: [...ls, ["Child's pose", "pose"], ["Pâté", "liver"], ["Bar", "sweet"]],
  });
  await user.type(screen.getByRole("combobox"), typed);
  await user.tab();
  expect(reports).toEqual([{ ...chosen, $schema: "simple" }]);
});

test("a text that is left without a choice becomes free text; an empty one doesn't", async () => {
  const { reports, user } = open();
  await user.click(screen.getByRole("combobox"));
  await user.tab();
  expect(reports).toEqual([]);
  await user.type(screen.getByRole("combobox"), "Hop");
  await user.tab();
  expect(reports).toEqual([{ label: "Hop", value: "Hop", $schema: "simple" }]);
  await user.type(screen.getByRole("textbox"), "!");
  // In the text field each change is reported at once, without waiting for the blur.
  expect(reports.at(-1)).toEqual({ label: "Hop!", value: "Hop!", $schema: "simple" });
});

test("who confirms an own text with Enter stays in its field", async () => {
  const { user } = open();
  await user.type(screen.getByRole("combobox"), "Handstand{Enter}");
  expect(document.activeElement).toBe(screen.getByLabelText("Exercise"));
  await user.tab();
  expect(document.activeElement).toBe(screen.getByRole("button"));
});

test("a text that is taken over from the list is reported when it is left as it is", async () => {
  const { reports, user } = open({ addCustom: "Something else" });
  await user.type(screen.getByRole("combobox"), "Hop");
  await user.click(screen.getByText("Something else"));
  // Taking the text over only changes the form of the field. The report waits for the blur, which
  // compares the text with what was last typed in the list.
  expect(reports).toEqual([]);
  await user.tab();
  expect(reports).toEqual([{ label: "Hop", value: "Hop", $schema: "simple" }]);
});

test("free text can begin with the name of an entry", async () => {
  const { reports, user } = open({ value: { label: "Hop", value: "Hop" } });
  await user.clear(screen.getByRole("textbox"));
  // On the way the text is "core", the value of "Plank". The list must not come back at that
  // moment, or the rest would be typed into another field.
  await user.keyboard("core-2");
  expect(reports.at(-1)).toEqual({ label: "core-2", value: "core-2", $schema: "simple" });
  await user.clear(screen.getByRole("textbox"));
  // Only leaving the emptied field brings the list back.
  await user.tab();
  expect(screen.getByRole("combobox")).toHaveProperty("value", "");
});

test("a value that no entry has starts as free text", () => {
  open({ value: { label: "Hop", value: "Hop" } });
  expect(screen.queryByRole("combobox")).toBeNull();
  expect(screen.getByRole("textbox")).toHaveProperty("value", "Hop");
});

test.each([
  { value: undefined, role: "combobox", shown: "" },
  { value: { label: "Hop", value: "Hop" }, role: "textbox", shown: "Hop" },
])("what was typed over $value is gone once its owner takes it back", async ({ value, role, shown }) => {
  const { reports, user } = open({ value });
  await user.type(screen.getByRole(role), "Jump");
  await user.tab();
  await user.click(screen.getByRole("button", { name: "Discard" }));
  // The count differs by row: "Jump" gives one report on leaving the list, but four in the text
  // field, one for each letter. From here on it must not grow.
  const { length } = reports;
  expect(screen.getByRole(role)).toHaveProperty("value", shown);
  await user.click(screen.getByRole(role));
  await user.tab();
  expect(reports).toHaveLength(length);
});

// The 0 must come through as a number and not be taken for a missing value.
test("numbers are found and reported as they are", async () => {
  const { reports, user } = open({
    entries: [
      ["Banana", 105],
      ["Water", 0],
    ],
  });
  await user.type(screen.getByRole("combobox"), "wat");
  await user.click(screen.getByText("Water"));
  expect(reports).toEqual([{ label: "Water", value: 0, $schema: "simple" }]);
});
