import { expect, test } from "vitest";
import { csvText } from "./csvText";

test("rows may differ in their columns, and values may be anything", () => {
  const rows = [
    { id: 1, name: 'Ada "A", B' },
    { __typename: "Dispatch", id: 2, tags: ["Great", { label: "Tired", value: "tired" }], name: null },
    { id: 3, name: { label: "Cycling", value: "cycling", $schema: "simple" }, tags: [{ a: 1 }] },
    { id: 4, name: "Li", tags: [] },
  ];
  expect(csvText(rows).split("\r\n")).toEqual([
    '"id","name","tags"',
    '1,"Ada ""A"", B",',
    '2,,"Great, Tired"',
    '3,"Cycling","[{""a"":1}]"',
    '4,"Li",',
  ]);
});

test.each([
  ["=1+1", "'=1+1"],
  ["@SUM(A1)", "'@SUM(A1)"],
  ["+cmd|x", "'+cmd|x"],
  ["-A1", "'-A1"],
  ["hello;=cmd|x", "hello;'=cmd|x"],
  ["hello\t =A1\n-A1\r@A1", "hello\t '=A1\n'-A1\r'@A1"],
  ['hello;"=A1', 'hello;""\'=A1'],
  ["+49 151 234", "+49 151 234"],
  ["1;-5.5;+3", "1;-5.5;+3"],
  ["me@x.yz, a=b-c", "me@x.yz, a=b-c"],
])("a spreadsheet reads %j as text or number, however it splits it", (text, cell) => {
  expect(csvText([{ text }])).toBe(`"text"\r\n"${cell}"`);
});

test("numbers stay numbers", () => {
  expect(csvText([{ steps: -5.5 }])).toBe('"steps"\r\n-5.5');
});
