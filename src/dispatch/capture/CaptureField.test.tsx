import { act, configure, fireEvent, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { useState } from "react";
import { expect, test, vi } from "vitest";
import { setPath } from "../../core/support/documents/paths";
import { Platform } from "../../core/support/platform/Platform";
import { spokenLanguage } from "../../core/support/platform/spokenLanguage";
import { renderWithTexts } from "../../locales/renderWithTexts";
import CaptureField from "./CaptureField";
import type { CaptureProperty } from "./CaptureProperty";
import { captureKinds } from "./captureKinds";
import { newEntryKey, readDynamicSettings } from "./choice/dynamicEntries";

// Controls load on first use, which takes a while on a busy machine.
configure({ asyncUtilTimeout: 10_000 });
Platform.initialize("web");

type Values = Record<string, unknown>;

type FormProps = {
  component: CaptureProperty;
  start: Values;
  isContinued?: boolean;
  onDraw: (values: Values) => void;
};

function Form({ component, start, isContinued, onDraw }: FormProps) {
  const [values, setValues] = useState(start);
  onDraw(values);
  return (
    <CaptureField
      api="it"
      component={component}
      value={values.it}
      document={values}
      isContinued={isContinued}
      onChange={(path, value) => setValues((before) => setPath(before, path, value))}
    />
  );
}

/** A form with one field, "it", that keeps every change. */
function open(property: CaptureProperty, start: Values = {}, isContinued = false) {
  let current = start;
  const view = renderWithTexts(
    <Form
      component={{ $api: "it", ...property }}
      start={start}
      isContinued={isContinued}
      onDraw={(values) => {
        current = values;
      }}
    />,
  );
  return { ...view, values: () => current, user: userEvent.setup() };
}

test.each([
  { given: undefined, stored: true, when: "a missing value" },
  { given: null, stored: true, when: "null" },
  { given: false, stored: false, when: "an entered no" },
  { given: 0, stored: 0, when: "an entered 0" },
  { given: "", stored: "", when: "an emptied text" },
])("the default and $when", ({ given, stored }) => {
  expect(open({ default: "true", $capture: { as: "hidden" } }, { it: given }).values().it).toBe(stored);
});

test.each<{ property: CaptureProperty; stored: unknown }>([
  { property: { minimum: 2, default: 5, $capture: { as: "range" } }, stored: 5 },
  { property: { minimum: 2, $capture: { as: "range" } }, stored: 2 },
  { property: { default: 4, $capture: { as: "rating", default: 3 } }, stored: 3 },
  { property: { default: 4, $capture: { as: "rating" } }, stored: 4 },
  { property: { default: "9.5", $capture: { as: "clock-single" } }, stored: "9.50000" },
  {
    property: { default: "9.5", $capture: { as: "clock-single", rule: { setting: "never" } } },
    stored: "9.50000",
  },
  { property: { minimum: 2, $capture: { as: "range", rule: { setting: "never" } } }, stored: undefined },
  { property: { default: 25, $capture: { as: "range", rule: { setting: "never" } } }, stored: 25 },
  { property: { minimum: 2, default: "", $capture: { as: "range" } }, stored: 2 },
  { property: { $capture: { as: "clock-single" } }, stored: undefined },
  { property: { default: "noon", $capture: { as: "clock-single" } }, stored: undefined },
  { property: { default: "abc", $capture: { as: "clock-range" } }, stored: undefined },
  { property: { default: "2,5", $capture: { as: "range" } }, stored: 2.5 },
  { property: { default: "20", $capture: { as: "range" } }, stored: 10 },
  { property: { default: "0", $capture: { as: "stars" } }, stored: undefined },
  { property: { default: "1,5", $capture: { as: "convert" } }, stored: 1.5 },
  { property: { default: "0:30", $capture: { as: "time" } }, stored: undefined },
  { property: { default: "Yes", $capture: { as: "boolean" } }, stored: undefined },
  { property: { default: "yes", $capture: { as: "check" } }, stored: true },
  { property: { default: "No", $capture: { as: "check" } }, stored: false },
  { property: { default: "lunch", enum: ["lunch"], $capture: { as: "dropdown" } }, stored: "lunch" },
  { property: { default: "Lunch", enum: ["lunch"], $capture: { as: "dropdown" } }, stored: "Lunch" },
  { property: { default: "app", $capture: { as: "dropdown", rule: { setting: "never" } } }, stored: "app" },
  { property: { default: "a", enum: [["a", "Apple"]], $capture: { as: "radio" } }, stored: "a" },
  { property: { default: "2", $data: { source: [{ value: 2 }] }, $capture: { as: "popup" } }, stored: 2 },
  {
    property: { default: "calm, gone", $capture: { as: "icon-multi", list: { calm: {} } } },
    stored: ["calm"],
  },
  {
    property: { default: "run", $data: { source: [["Running", "run"]] }, $capture: { as: "autocomplete" } },
    stored: { label: "Running", value: "run", $schema: "simple" },
  },
  {
    property: { default: "105", $data: { source: [["Banana", 105]] }, $capture: { as: "autocomplete" } },
    stored: { label: "Banana", value: 105, $schema: "simple" },
  },
])("a new entry of $property holds $stored", async ({ property, stored }) => {
  const { values } = open(property);
  await act(async () => {});
  expect(values().it).toEqual(stored);
});

/** What the field shows and stores as long as nobody touches it. */
async function untouched(property: CaptureProperty, start?: Values) {
  const { container, values, unmount } = open(property, start);
  await act(() => new Promise((resolve) => setTimeout(resolve, 20)));
  const inputs = [...container.querySelectorAll<HTMLInputElement>("input, textarea, [aria-pressed]")];
  const states = inputs.map((input) => [input.value, input.checked, input.getAttribute("aria-pressed")]);
  const shown = JSON.stringify([container.textContent, states]);
  unmount();
  return { shown, stored: values().it };
}

const samples = Object.entries(captureKinds).flatMap(([as, { Part, samples }]) =>
  samples.map(({ value, ...sample }) => ({
    as,
    Part,
    property: { ...sample, $capture: { ...sample.$capture, as } },
    // Admins write it as a text.
    suggested: String(sample.default ?? value ?? ""),
  })),
);

test.each(samples)("an untouched $as, $property.title, shows what it stores", async (sample) => {
  const { Part, property, suggested } = sample;
  await Part.fetch?.();
  const bare = { ...property, default: undefined, $capture: { ...property.$capture, default: undefined } };
  const { stored, shown } = await untouched({ ...property, default: suggested });
  expect(await untouched(bare, { it: stored })).toEqual({ stored, shown });
  if (stored) expect((await untouched(bare)).shown).not.toBe(shown);
});

const always = { left: "other", right: ["yes"], setting: "condition" };
test.each([
  { rule: undefined, other: "no", state: "open" },
  { rule: { setting: "never" }, other: "yes", state: "hidden" },
  { rule: { setting: "exists" }, other: "yes", state: "hidden" },
  { rule: always, other: "yes", state: "open" },
  { rule: always, other: "no", state: "hidden" },
  { rule: { ...always, action: "disable" }, other: "no", state: "locked" },
  { rule: { ...always, action: "show" }, other: "no", state: "hidden" },
  { rule: { ...always, op: "not" }, other: "no", state: "open" },
  { rule: { setting: "rule", text: "" }, other: "no", state: "open" },
  { rule: { setting: "rule", text: "values.other is no" }, other: "no", state: "open" },
  { rule: { setting: "rule", text: "values.other is no", action: "show" }, other: "yes", state: "open" },
  { rule: { setting: "rule", text: "no such language" }, other: "no", state: "hidden" },
])("$rule with $other is $state", ({ rule, other, state }) => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  open({ title: "Name", $capture: { rule } }, { other });
  const input = screen.queryByRole<HTMLInputElement>("textbox", { name: "Name" });
  expect(input ? (input.disabled ? "locked" : "open") : "hidden").toBe(state);
});

test("a switch that shows while it is on can be turned on again", async () => {
  const property = { title: "Done", $capture: { as: "check", rule: { setting: "exists" } } };
  const { user, values, unmount } = open(property, { it: true });
  await user.click(screen.getByRole("checkbox"));
  expect(values().it).toBe(false);
  await user.click(screen.getByRole("checkbox"));
  expect(values().it).toBe(true);
  unmount();
  open(property, { it: false });
  expect(screen.queryByRole("checkbox")).toBeNull();
});

test.each([
  { component: { $suggested: "22.5" }, start: {}, state: "open", stored: "22.50000" },
  { component: { $suggested: "22.5" }, start: { it: "" }, state: "open", stored: "22.50000" },
  { component: {}, start: { it: "at noon" }, state: "open", stored: "at noon" },
  { component: {}, start: {}, locked: true, state: "locked", stored: undefined },
])("a time that can't be left out, with $component on $start, is $state", async (given) => {
  const rule = given.locked && { ...always, action: "disable" };
  const $capture = { as: "clock-single", confirm: false, ...(rule && { rule }) };
  const { values } = open({ title: "Bedtime", ...given.component, $capture }, given.start);
  const input = await screen.findByLabelText<HTMLInputElement>("Bedtime");
  await act(async () => {});
  expect(input.disabled ? "locked" : "open").toBe(given.state);
  expect(values().it).toBe(given.stored);
});

test.each([
  { as: "clock-single", field: "It", picked: "00:00", stored: "0.00000" },
  { as: "clock-range", field: "Start", picked: "00:00", stored: "0.00000-0.50000" },
  { as: "clock-range", field: "End", picked: "09:00", stored: "8.50000-9.00000" },
])("a $as that can't be left out has no time until one is chosen", async ({ as, field, picked, stored }) => {
  const { values } = open({ title: "It", $capture: { as, confirm: false } });
  const input = await screen.findByLabelText<HTMLInputElement>(field);
  expect([input.value, values().it]).toEqual(["", undefined]);
  fireEvent.change(input, { target: { value: picked } });
  fireEvent.blur(input);
  expect(values().it).toBe(stored);
});

test("an end that was chosen first stays when the start follows, and a time that can't be left out comes back", async () => {
  const { values } = open({ title: "Sleep", $capture: { as: "clock-range", confirm: false } });
  const pick = async (field: string, time: string) => {
    const input = await screen.findByLabelText<HTMLInputElement>(field);
    fireEvent.change(input, { target: { value: time } });
    fireEvent.blur(input);
    return input;
  };
  await pick("End", "06:30");
  await pick("Start", "22:00");
  expect(values().it).toBe("22.00000-6.50000");
  expect((await pick("Start", "")).value).toBe("22:00");
});

test("a rating can do without the numbers below it", () => {
  const property = { maximum: 3, $capture: { as: "rating", marks: false } };
  expect(open(property, { it: 2 }).container.textContent).not.toContain("3");
});

test("a change is written under the alias too, the default is not", async () => {
  const { user, values } = open({ title: "Name", default: "Mia", $alias: "copy.name" });
  expect(values()).toEqual({ it: "Mia" });
  await user.type(screen.getByRole("textbox"), "!");
  expect(values()).toEqual({ it: "Mia!", copy: { name: "Mia!" } });
});

test.each([
  { it: "lunch", text: "lunch" },
  // From when the question was another one.
  { it: { label: "Brisk walk", value: "walk" }, text: "Brisk walk" },
])("an answer that is no longer offered still stands in its drop-down: $text", ({ it, text }) => {
  open({ enum: ["breakfast", "midday meal"], $capture: { as: "dropdown" } }, { it });
  expect(screen.getByRole("combobox").textContent).toBe(text);
});

test("radio buttons stand as their admin wrote them", () => {
  const scale = ["Never", "Sometimes", "Always"];
  open({ enum: scale, $capture: { as: "radio" } });
  expect(screen.getAllByRole<HTMLInputElement>("radio").map(({ value }) => value)).toEqual(scale);
});

test("icons are chosen and given back; a locked field keeps none", async () => {
  const list = { calm: { title: "Calm" }, proud: { title: "Proud" } };
  const rule = { ...always, action: "disable" };
  const property = { enum: ["calm", "proud", "unlisted"], $capture: { as: "icon-multi", list, rule } };
  const { user, values, unmount } = open(property, { it: ["calm"], other: "yes" });
  await user.click(await screen.findByRole("button", { name: "Proud" }));
  expect(values().it).toEqual(["calm", "proud"]);
  await user.click(screen.getByRole("button", { name: "Calm" }));
  expect(values().it).toEqual(["proud"]);
  expect(screen.getAllByRole("button")).toHaveLength(2);
  unmount();
  const locked = open(property, { it: ["calm"], other: "no" });
  await screen.findByRole("button", { name: "Proud" });
  expect(locked.values().it).toBe(false);
});

test.each([
  { before: undefined, typed: "1.200", stored: "1200", shown: "1.200" },
  { before: undefined, typed: "1,50", stored: "1.50", shown: "1,50" },
  { before: "1.234", typed: "5", stored: "1.2345", shown: "1,2345" },
])("a German who types $typed behind $before stores $stored", async ({ before, typed, stored, shown }) => {
  spokenLanguage.code = "de";
  const { user, values } = open({ title: "Minutes", $capture: { as: "number" } }, { it: before });
  const input = await screen.findByRole<HTMLInputElement>("textbox", { name: "Minutes" });
  await user.type(input, typed);
  expect(values().it).toBe(stored);
  expect(input.value).toBe(shown);
  spokenLanguage.code = "en";
});

test("what is no number is stored as it was typed", async () => {
  const { user, values } = open({ title: "Pulse", $capture: { as: "measure", base: "bpm" } }, { it: "calm" });
  const input = await screen.findByRole<HTMLInputElement>("textbox", { name: "Pulse" });
  expect(input.value).toBe("calm");
  await user.clear(input);
  await user.type(input, "120/80");
  expect(values().it).toBe("120/80");
  expect(input.value).toBe("120/80");
  await user.clear(input);
  await user.type(input, "64 bpm");
  expect(values().it).toBe("64");
});

test.each([
  { scale: {}, numbers: [0, 3, 5, 8, 10] },
  { scale: { minimum: 1, maximum: 2, multipleOf: 0.1 }, numbers: [1, 1.3, 1.5, 1.8, 2] },
])("five faces on $scale stand for the numbers above them", async ({ scale, numbers }) => {
  const icons = ["frown", "frown-open", "meh", "smile", "grin-beam"];
  const { user, values } = open({ title: "Day", ...scale, $capture: { as: "rating", icons } });
  await screen.findByRole("slider", { name: "Day" });
  for (const [position, face] of screen.getAllByRole("button").entries()) {
    await user.click(face);
    expect(values().it).toBe(numbers[position]);
  }
});

test("no star is lit before one is stored, and a tap on the last lit star keeps it", async () => {
  const { user, values } = open({ title: "Taste", $capture: { as: "stars" } });
  expect(await screen.findByRole("radio", { name: "Not set" })).toHaveProperty("checked", true);
  const target = await screen.findByRole("radio", { name: "1 Star" });
  const tap = () => user.pointer({ target, coords: { clientX: 9, clientY: 9 }, keys: "[MouseLeft]" });
  await tap();
  expect(values().it).toBe(1);
  await tap();
  expect(values().it).toBe(1);
});

test("a duration that is tapped and typed is stored, also half-typed and in Arabic digits", async () => {
  const { user, values } = open({ title: "Duration", $capture: { as: "time", format: "hh:mm" } });
  const target = await screen.findByRole("textbox", { name: "Duration" });
  await user.pointer({ target, offset: "00 h 0".length, keys: "[MouseLeft]" });
  await user.keyboard("45");
  expect(values().it).toBe(2700);
  await user.clear(target);
  await user.tab();
  await user.pointer({ target, offset: "0".length, keys: "[MouseLeft]" });
  await user.keyboard("0145");
  expect(values().it).toBe(6300);
  await user.tab();
  await user.tab({ shift: true });
  await user.keyboard("٧");
  await user.tab();
  expect(values().it).toBe(7 * 3600);
});

test("a keyboard that composes digits finds them in a duration as it wrote them, and they are stored at once", async () => {
  const { values } = open({ title: "Duration", $capture: { as: "time", format: "hh:mm" } });
  const field = await screen.findByRole("textbox", { name: "Duration" });
  // Some phones' keyboards compose what stands there, too, as soon as somebody comes to it.
  fireEvent.compositionStart(field);
  fireEvent.compositionEnd(field);
  expect(values().it).toBeUndefined();
  fireEvent.compositionStart(field);
  for (const value of ["０", "０１３０"]) {
    fireEvent.input(field, { target: { value }, isComposing: true });
    expect(field).toHaveProperty("value", value);
  }
  expect(values().it).toBe(5400);
  fireEvent.compositionEnd(field);
  expect(field).toHaveProperty("value", "01 h 30");
  expect(values().it).toBe(5400);

  // Who leaves in the middle of it means what a half-typed duration means.
  fireEvent.compositionStart(field);
  fireEvent.input(field, { target: { value: "２" }, isComposing: true });
  fireEvent.blur(field);
  fireEvent.compositionEnd(field);
  expect(field).toHaveProperty("value", "02 h 00");
  expect(values().it).toBe(7200);
});

test("the stopwatch goes on from the stored time and leaves it alone until then", async () => {
  const { user, values } = open({ $capture: { as: "timer" } }, { it: 300 });
  expect((await screen.findByRole("timer")).textContent).toBe("05:00");
  expect(values().it).toBe(300);
  await user.click(screen.getByRole("button", { name: "Resume timer" }));
  await vi.waitFor(() => expect(values().it).toBe(301), 5000);
});

test.each([
  { as: "clock-single", start: {} },
  { as: "clock-range", start: {} },
  { as: "timer", start: {} },
  { as: "timer", start: { it: 0 } },
])("whoever opens an old entry with $start answers no $as by the clock", async ({ as, start }) => {
  const { container, values } = open({ title: "It", $capture: { as, confirm: false } }, start, true);
  await vi.waitFor(() => expect(container.querySelector("input, button")).toBeTruthy(), 10_000);
  await act(() => new Promise((resolve) => setTimeout(resolve, 900)));
  expect(values()).toEqual(start);
});

test("a time without its tick stays away, whatever the default", async () => {
  const { user, values } = open({ title: "Sleep", default: "22.5-6.5", $capture: { as: "clock-range" } });
  await user.click(await screen.findByRole("checkbox", { name: "Sleep" }));
  expect(values().it).toBe("");
  await user.click(screen.getByRole("checkbox", { name: "Sleep" }));
  expect(values().it).toBe("22.5-6.5");
});

test("a default that is taken out of its field doesn't come back unseen", async () => {
  const { user, values } = open({ title: "Height", default: "170", $capture: { as: "convert" } });
  await user.clear(await screen.findByDisplayValue("170"));
  expect(values().it).toBe("");
});

test("a number that begins with 0 says so, and can be emptied", async () => {
  const { user } = open({ title: "Cigarettes", default: "0", $capture: { as: "number" } });
  const input = await screen.findByRole<HTMLInputElement>("textbox", { name: "Cigarettes" });
  expect(input.value).toBe("0");
  await user.clear(input);
  expect(input.value).toBe("");
});

test("a suggestion that is emptied is no choice any more", async () => {
  const $data = { source: [["Running", "run"]] };
  const { user, values } = open({ title: "Activity", $data, $capture: { as: "autocomplete" } });
  const input = await screen.findByRole("combobox", { name: "Activity" });
  await user.type(input, "Running");
  await user.tab();
  expect(values().it).toMatchObject({ value: "run" });
  await user.clear(input);
  await user.tab();
  expect(values().it).toBeUndefined();
  await user.type(screen.getByRole("combobox", { name: "Activity" }), "Rowing");
  await user.tab();
  expect(values().it).toMatchObject({ value: "Rowing" });
});

test("a choice that is taken back stays away when its entry is opened again", async () => {
  const $data = { source: [{ value: "right", display: "Just right" }] };
  const property = { title: "Portion", $data, $capture: { as: "popup", auto: [{ value: "right" }] } };
  const { user, values, unmount } = open(property);
  await user.click(await screen.findByRole("button", { name: "Just right" }));
  await user.click(await screen.findByRole("button", { name: "No choice" }));
  unmount();
  const again = open(property, values());
  await screen.findByRole("button", { name: /Click to choose/ });
  expect(again.values()).toEqual(values());
});

test("what was added stays, by its own name and without a value, until it is removed", async () => {
  const source = ["omega", "omega-3", "St. John's"].map((value) => ({ value, display: `Some ${value}` }));
  const schema = { attribute: { $data: { source } }, value: { title: "Dose" } };
  const { user, values } = open({ $capture: { as: "dynamic", schema } });
  for (const name of ["Some omega-3", "Some St. John's"]) {
    await user.click(await screen.findByRole("button", { name: "Add" }));
    await user.click(await screen.findByRole("button", { name }));
    expect(await screen.findByText(name)).toBeTruthy();
  }
  expect(Object.entries(JSON.parse(JSON.stringify(values())))).toEqual([
    [expect.stringMatching(/^omega-3-\d\d$/), null],
    [expect.stringMatching(/^St. John's-\d\d$/), null],
  ]);
  await user.click(screen.getAllByRole("button", { name: "Remove" })[0]!);
  await user.click(screen.getByRole("button", { name: "Yes, remove" }));
  expect(screen.queryByText("Some omega-3")).toBeNull();
  expect(Object.keys(JSON.parse(JSON.stringify(values())))).toEqual([expect.stringMatching(/^St/)]);
});

test("a new entry of an attribute never takes the key of another", () => {
  const value = { default: 3 };
  const settings = readDynamicSettings({ match: "-\\d+$", field: "-\\d+", schema: { attribute: {}, value } });
  const document: Values = {};
  for (let count = 0; count < 95; count++) document[newEntryKey(settings!, "walk", document)] = count;
  expect(Object.keys(document)).toHaveLength(95);
  expect(readDynamicSettings({ match: "(", field: "-", schema: { attribute: {}, value } })).toBeUndefined();
});

test.each([
  { autoStart: "always", offers: "Pause timer" },
  { autoStart: "false", offers: "Resume timer" },
])("a timer whose start is set to $autoStart offers: $offers", async ({ autoStart, offers }) => {
  const component = { $api: "it", title: "Plank", $capture: { as: "timer", autoStart } } as CaptureProperty;
  renderWithTexts(
    <CaptureField api="it" component={component} value={undefined} document={{}} onChange={() => {}} />,
  );
  expect(await screen.findByRole("button", { name: offers })).toBeTruthy();
});
