import { screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { Platform } from "../../core/support/platform/Platform";
import { spokenLanguage } from "../../core/support/platform/spokenLanguage";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { Dispatch } from "../record/Dispatch";
import { Tracker } from "../trackers/Tracker";
import type { DisplayProperty } from "./DisplayProperty";
import { displayKindOf } from "./displayKindOf";
import { displayKinds } from "./displayKinds";
import { isValueShown } from "./isValueShown";
import { proxyAddress } from "./proxyAddress";
import { ringColor } from "./ringColor";
import TrackerValues from "./TrackerValues";
import { capitalize, friendly } from "./valueTexts";

Platform.initialize("web");

function show(properties: Record<string, DisplayProperty>, values: object, $options = {}) {
  const tracker = Tracker.fromTransport({ schemaText: JSON.stringify({ properties, $options }) });
  const dispatch = Dispatch.fromTransport({ data: JSON.stringify(values) });
  const { container } = renderWithTexts(<TrackerValues tracker={tracker} dispatch={dispatch} />);
  return { container, dispatch, rows: screen.queryAllByRole("row").map((row) => row.textContent) };
}

test.each([
  ["true", "Yes"],
  [false, "No"],
  [null, "---"],
  ["", "---"],
  [["a", "b"], "a, b"],
  [{ a: 1 }, '{"a":1}'],
  [{ label: "Cycling", value: "cycling" }, "Cycling"],
  [[{ label: "Cycling", value: "cycling" }, "Rowing"], "Cycling, Rowing"],
  [0, "0"],
])("%j reads %s", (value, text) => {
  expect(friendly(value)).toBe(text);
});

test("capitalising", () => {
  expect(capitalize("in-progress-now")).toBe("In progress-now");
  expect(capitalize("")).toBe("---");
});

test.each([
  ["text:2", "raw"],
  ["text:1", "text"],
  ["chart", "chart"],
])("%s is drawn as %s", (clause, kind) => {
  expect(displayKindOf({ $display: { as: clause } })).toBe(displayKinds[kind]);
});

test.each([
  { holds: true, action: "show", isShown: true },
  { holds: true, action: "hide", isShown: false },
  { holds: false, action: "show", isShown: false },
  { holds: false, action: undefined, isShown: true },
])("a rule that holds ($holds) with $action", ({ holds, action, isShown }) => {
  const rule = { setting: "rule", text: "values.a is 1", action };
  expect(isValueShown(rule, 5, { values: { a: holds ? 1 : 2 } })).toBe(isShown);
});

test("ring colours run from red to green, or back", () => {
  expect(ringColor("redgreen", 0)).toBe("hsl(0, 50%, 50%)");
  expect(ringColor("redgreen", 50)).toBe("hsl(60, 100%, 50%)");
  expect(ringColor("greenred", 0)).toBe("hsl(120, 50%, 50%)");
});

test("an address keeps all of its query on the way through the proxy", () => {
  const query = (url: string) => Object.fromEntries(new URL(proxyAddress(url), "http://here").searchParams);
  expect(query("https://x.test/a?token=ab==&next=/b?c=d&flag")).toEqual({
    destination: "https://x.test/a",
    cache: "false",
    attributes: '{"token":"ab==","next":"/b?c=d"}',
  });
  expect(proxyAddress("https://x.test")).toContain("attributes=%7B%7D");
});

test("values stand where their kinds put them", () => {
  const { container, rows } = show(
    {
      top: { title: "Top", $display: { as: "header" } },
      effort: { title: "Effort", $display: { as: "chart-footer", max: 3, show: "percentage" } },
      done: { title: "Done", $display: { as: "check" } },
      litres: { title: "Litres", $display: { as: "numeral", expression: "value * 0.25", format: "0.00" } },
      length: { title: "Length", $display: { as: "convert" }, $capture: { unit: "length" } },
      gone: { title: "Gone", $display: { as: "hidden" } },
      week: { title: "Week", $display: { as: "title" } },
      odd: { title: "Odd", $display: { as: "static-line" } },
    },
    { top: "First", effort: 1, done: "true", litres: "6", length: 180, gone: "x", odd: "y" },
  );
  expect(rows).toEqual(["Effort1", "Done", "Litres1.50", "Length180 CM", "Week", "Oddy"]);
  expect(screen.getByRole("img", { name: "Yes" })).toBeTruthy();
  expect(container.textContent).toMatch(/^TopFirstEffort1.*33\.33333333333333%Effort$/);
});

test.each<[as: string, value: unknown, text: string, property?: DisplayProperty]>([
  ["time", 5400, "1 hr 30 min", { $capture: { format: "hh:mm" } }],
  ["time", "83", "1 min 23 sec"],
  ["time", 45, "45 sec", { $capture: { format: "hh:mm" } }],
  ["timer", 0, "0 sec"],
  ["time", undefined, "---"],
  ["number", undefined, "---", { $template: "{numeral:0.0} kg" }],
  ["clock-single", "7.00000", "7:00am"],
  ["clock-range", "22.5-6.5", "10:30pm-6:30am"],
  ["clock-range", "at noon", "at noon"],
  ["convert", 180, "180 CM", { $capture: { unit: "length" } }],
  ["convert", 180, "180 CM"],
  ["convert", "about 6 ft", "about 6 ft", { $capture: { unit: "length" } }],
  ["measure", "64", "64 bpm", { $capture: { base: "bpm" } }],
  ["popup", 2, "Just right", { $data: { source: [{ value: "2", display: "Just right" }] } }],
  ["icon-multi", ["calm", "gone"], "Calm, gone", { $capture: { list: { calm: { title: "Calm" } } } }],
  ["icon-multi", false, "---"],
  ["boolean", "false", "No"],
  ["autocomplete", { label: "Brisk walk", value: "walk" }, "Brisk walk"],
])("what is entered as %s, %j, reads %s", (as, value, text, property = {}) => {
  const { rows } = show(
    { it: { ...property, title: "It", $capture: { ...property.$capture, as } } },
    { it: value },
  );
  expect(rows).toEqual([`It${text}`]);
});

test("who looks at an entry while its place is changed reads the new one", () => {
  const properties = { place: { $display: { as: "map" } } };
  const tracker = Tracker.fromTransport({ schemaText: JSON.stringify({ properties }) });
  const entryAt = (place: string) => (
    <TrackerValues tracker={tracker} dispatch={Dispatch.fromTransport({ data: JSON.stringify({ place }) })} />
  );
  const { rerender } = renderWithTexts(entryAt("Old Square 1"));
  rerender(entryAt("New Street 7"));
  expect(screen.getByRole("button").textContent).toBe("New Street 7");
});

test("the entries of a dynamic value read as they were entered", () => {
  const attribute = { $data: { source: [{ value: "walk", display: "Walk after lunch" }] } };
  const goals = {
    title: "Goals",
    $capture: { as: "dynamic", schema: { attribute, value: { $capture: { as: "time" } } } },
  };
  expect(show({ goals }, { "walk-12": 1800 }, { emptyValues: "hide" }).rows).toEqual([
    "GoalsWalk after lunch: 30 min",
  ]);
});

test.each([
  { emptyValues: "show", rows: ["A---", "B0", "C---"], note: "Note---" },
  { emptyValues: "hide", rows: ["B0"], note: "" },
])("missing values with $emptyValues", ({ emptyValues, rows, note }) => {
  const properties = { A: {}, B: {}, C: {}, Note: { $display: { as: "footer" } } };
  const shown = show(
    properties,
    { A: null, B: 0, C: "", Note: emptyValues === "show" ? null : "" },
    { emptyValues },
  );
  expect(shown.rows).toEqual(rows);
  expect(shown.container.textContent).toBe(rows.join("") + note);
});

test("a number is written as its reader does, a computed one once", () => {
  spokenLanguage.code = "de";
  const sum = {
    $capture: { as: "compute", expression: "values.a * 2" },
    $display: { as: "numeral" },
  } as DisplayProperty;
  const way = { $capture: { as: "number" } };
  const pulse = { $capture: { as: "measure", base: "bpm" } };
  const values = { a: 617, litres: 1.5, way: "1.125", pulse: "64.5" };
  expect(show({ sum, litres: {}, way, pulse }, values).rows).toEqual([
    "sum1.234",
    "litres1,5",
    "way1,125",
    "pulse64,5 bpm",
  ]);
  expect(
    Dispatch.parseFormat("{values.weight} kg in {values.year}", { values: { weight: 60.6, year: 2026 } }),
  ).toBe("60,6 kg in 2026");
  spokenLanguage.code = "en";
});

test("what was computed is calculated with as the number that its reader sees", () => {
  spokenLanguage.code = "de";
  const sum = { $capture: { as: "compute", expression: "values.a * 2" } } as DisplayProperty;
  const properties = {
    half: { ...sum, $display: { as: "numeral", expression: "value / 2" } },
    ring: { ...sum, $display: { as: "chart", max: 2468, show: "percentage" } },
    sum,
    energy: { ...sum, $template: "{numeral:0,0} kcal" },
    given: { $template: "{numeral:0,0}", $display: { as: "numeral" } },
    height: { $capture: { ...sum.$capture, unit: "length" }, $display: { as: "convert" } },
    share: { $capture: { as: "compute", expression: "values.a / 1000" }, $display: { format: "0.0" } },
    much: { $display: { rule: { setting: "rule", text: "values.sum > 1000", action: "show" } } },
    some: { $display: { rule: { setting: "rule", text: "values.share < 1", action: "show" } } },
  };
  const { rows, container } = show(properties, { a: 617, given: 2250, much: "indeed", some: "too" });
  expect(rows).toEqual([
    "half617",
    "sum1.234",
    "energy1.234 kcal",
    "given2.250",
    "height1234 CM",
    "share0,6",
    "muchindeed",
    "sometoo",
  ]);
  expect(container.textContent).toContain("50%");
  spokenLanguage.code = "en";
});

test("computed values show without becoming part of the entry", () => {
  const sum = { $capture: { as: "compute", expression: "values.a * 2" } } as DisplayProperty;
  const { rows, dispatch } = show({ sum }, { a: "21" });
  expect(rows).toEqual(["sum42"]);
  expect(dispatch.values).toEqual({ a: "21" });
});
