import { expect, test } from "vitest";
import { decodedText } from "./decodedText";
import { parseCsv } from "./parseCsv";

test.each([
  { of: "commas in quotes", text: 'Name,City\n"Berg, Ida",Oslo', values: ["Berg, Ida", "Oslo"] },
  { of: "quotes in quotes", text: 'Name,City\n"Ida ""Bo"" Berg",Oslo', values: ['Ida "Bo" Berg', "Oslo"] },
  { of: "semicolons", text: "Name;Weight\nIda;62,5", values: ["Ida", "62,5"] },
  {
    of: "commas beside semicolons",
    text: "Name;City, Land\nIda;Oslo, Norway",
    values: ["Ida", "Oslo, Norway"],
  },
  {
    of: "quoted commas",
    text: 'Name;City\n"Berg, Ida";"Oslo, Norway"',
    values: ["Berg, Ida", "Oslo, Norway"],
  },
  { of: "texts with semicolons", text: "Name,City\nIda,Oslo; Bergen", values: ["Ida", "Oslo; Bergen"] },
  { of: "tabs", text: "Name\tCity\r\nIda\tOslo\r\n", values: ["Ida", "Oslo"] },
])("reads $of", ({ text, values }) => {
  expect(parseCsv(text).lines).toEqual([{ number: 2, values }]);
});

test("the line with which Excel is told the delimiter is no header", () => {
  const { fields, lines } = parseCsv("sep=;\r\nName;Weight, kg\r\nIda;62,5");
  expect(fields).toEqual(["name", "weightKg"]);
  expect(lines).toEqual([{ number: 3, values: ["Ida", "62,5"] }]);
});

test("letters are read in the encoding of the file", () => {
  expect(decodedText(new TextEncoder().encode("\ufeffJürgen").buffer)).toBe("Jürgen");
  expect(decodedText(new Uint8Array([74, 0xfc, 114, 103, 101, 110]).buffer)).toBe("Jürgen");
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
