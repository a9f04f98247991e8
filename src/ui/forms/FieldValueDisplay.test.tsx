/*
 * Checks what FieldValueDisplay puts on the page for a stored value. A table pairs props with the
 * exact text that must appear, and two further tests look at elements instead: which addresses
 * turn into links, and which tag an icon gets. The cases all render through `shown`, which hands
 * back the container to read from.
 */
import { expect, test, vi } from "vitest";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { FieldKind } from "./FieldKind";
import type { FieldValueDisplayProps } from "./FieldKindRecord";
import FieldValueDisplay from "./FieldValueDisplay";

const shown = (props: FieldValueDisplayProps) => renderWithTexts(<FieldValueDisplay {...props} />).container;

/** A moment on the clock that the record names. */
const berlin = (value: string, text: string): [FieldValueDisplayProps, string] => [
  {
    display: FieldKind.DATE_READONLY,
    value,
    record: { timezone: "Europe/Berlin" },
    opts: { zone: "timezone", format: "LT" },
  },
  text,
];

// Each row holds props and the whole text that they must produce. The URL rows stand on both sides
// of a limit: 8 + 52 = 60 characters stay whole, while 8 + 53 = 61 are cut to 57 and three dots,
// which makes 60 again. The Berlin rows reach 8:00 AM from 06:00 UTC in July and from 07:00 UTC in
// December, so the offset has to follow the date. 510 is 8 * 60 + 30 minutes. Values outside their
// choices, "gone" and "x", appear as they are stored.
test.each<[FieldValueDisplayProps, string]>([
  [{ display: FieldKind.STATUS }, "Retired"],
  [{ display: FieldKind.ESTATUS, value: "deleted" }, "Disabled"],
  [{ value: 0 }, "---"],
  [{ value: 0, defaultValue: "none" }, "none"],
  [{ value: "aLPHA BETA", opts: { transform: "capitalize" } }, "Alpha beta"],
  [{ display: FieldKind.PHONE, value: "+1 212 555 0100" }, "+1 212 555 0100 [ United States ]"],
  [{ display: FieldKind.PHONE, value: "+3" }, "+3 [ unknown ]"],
  [{ display: FieldKind.URL, value: `https://${"x".repeat(52)}` }, `https://${"x".repeat(52)}`],
  [{ display: FieldKind.URL, value: `https://${"x".repeat(53)}` }, `https://${"x".repeat(49)}...`],
  [{ display: FieldKind.DATE, value: "2026-03-14" }, "March 14, 2026"],
  [{ display: FieldKind.DATE, value: "2026-03-14T09:30" }, "March 14, 2026 9:30 AM"],
  [{ display: FieldKind.DATE, value: "2026-03-14T09:30", opts: { format: "LL" } }, "March 14, 2026"],
  [{ display: FieldKind.DATE }, "----"],
  [{ display: FieldKind.DATE, value: "some day" }, "some day"],
  berlin("2026-07-01T06:00:00Z", "8:00 AM GMT+2"),
  berlin("2026-12-01T07:00:00Z", "8:00 AM GMT+1"),
  [{ display: FieldKind.CRON, value: "0 8 * * 1" }, "At 08:00 AM, only on Monday"],
  [{ display: FieldKind.CRON, value: "every now and then" }, "every now and then"],
  [{ display: FieldKind.LANGUAGES, value: "de" }, "Deutsch"],
  [{ display: FieldKind.JSON_TEXT, value: "{" }, ""],
  [{ display: FieldKind.MAP, value: "manual", choices: { manual: "No trigger" } }, "No trigger"],
  [{ display: FieldKind.MAP, defaultValue: "manual", choices: { manual: "No trigger" } }, "No trigger"],
  [{ display: FieldKind.MAP, value: "gone", choices: { manual: "No trigger" } }, "gone"],
  [{ display: FieldKind.DROPDOWN, value: "b", choices: ["a", ["b", "Bee"]] }, "Bee"],
  [
    { display: FieldKind.DROPDOWN, value: "open", choices: ["open"], config: { transform: "capitalize" } },
    "Open",
  ],
  [{ display: FieldKind.CHECKBOX, value: ["b", "x"], choices: { enum: [["b", "Bee"]] } }, "Bee, x"],
  [{ display: FieldKind.BOOLEAN, value: false, defaultValue: true }, "False"],
  [{ display: FieldKind.TIME_OFFSET, value: 510 }, "8:30 am"],
  [{ display: FieldKind.JOIN, value: ["a", "b"] }, "a, b"],
])("%j shows %j", async (props, text) => {
  const place = shown(props);
  // Some kinds load what they need first.
  await vi.waitFor(() => expect(place.textContent).toBe(text));
});

test("only addresses of pages and calendars become links", () => {
  const link = (value: string) => shown({ display: FieldKind.URL, value }).querySelector("a");
  expect(link("https://example.org")?.getAttribute("href")).toBe("https://example.org");
  expect(link("webcal://example.org/runs.ics")?.getAttribute("href")).toBe("webcal://example.org/runs.ics");
  expect(link("javascript:alert(1)")).toBeNull();
  // URL parsers drop leading spaces and tabs within an address, so a browser would read this one
  // as "javascript:" too. Comparing only the start of the raw text would miss that.
  expect(link(" java\tscript:alert(1)")).toBeNull();
});

test.each([
  ["star", "I"],
  ["tamburo", "IMG"],
  ["none", undefined],
  [undefined, undefined],
])("the icon %s is drawn as %s", (value, element) => {
  // Without an icon there is no child element, and the optional chain then gives undefined, which
  // is what the last two rows expect.
  expect(shown({ display: FieldKind.ICON, value }).firstElementChild?.tagName).toBe(element);
});
