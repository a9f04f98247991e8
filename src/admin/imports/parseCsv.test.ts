import { expect, test } from "vitest";
import { parseCsv } from "./parseCsv";

test.each([
  { of: "commas in quotes", text: 'Name,City\n"Berg, Ida",Oslo', values: ["Berg, Ida", "Oslo"] },
  { of: "quotes in quotes", text: 'Name,City\n"Ida ""Bo"" Berg",Oslo', values: ['Ida "Bo" Berg', "Oslo"] },
  { of: "semicolons", text: "Name;Weight\nIda;62,5", values: ["Ida", "62,5"] },
  { of: "tabs", text: "Name\tCity\r\nIda\tOslo\r\n", values: ["Ida", "Oslo"] },
])("reads $of", ({ text, values }) => {
  expect(parseCsv(text).lines).toEqual([{ number: 2, values }]);
});

test("tells which lines of the file don't fit its header", () => {
  const text = [
    "First Name,USER_ID,e-mail",
    "Ida,1,ida@example.org",
    "",
    '"Bo\nBerg",2,bo@example.org',
    "Mia,3",
    "Jon,4,jon@example.org,Oslo",
    ",,",
    '"Tom,5,tom@example.org',
  ].join("\n");
  const { fields, lines } = parseCsv(text);
  expect(fields).toEqual(["firstName", "userId", "eMail"]);
  expect(lines.map(({ number, fault }) => [number, fault])).toEqual([
    [2, undefined],
    [4, undefined],
    [6, "short"],
    [7, "long"],
    [9, "quotes"],
  ]);
});

test("a header alone is a table without lines, and an empty file no table", () => {
  expect(parseCsv("Name,City\n")).toEqual({ fields: ["name", "city"], lines: [] });
  expect(parseCsv("")).toEqual({ fields: [], lines: [] });
});
