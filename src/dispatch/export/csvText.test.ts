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
    "id,name,tags",
    '1,"Ada ""A"", B",',
    '2,,"Great, Tired"',
    '3,Cycling,"[{""a"":1}]"',
    "4,Li,",
  ]);
});

test.each([
  { text: "=1+1", cell: '"\'=1+1"' },
  { text: "@SUM(A1)", cell: '"\'@SUM(A1)"' },
  { text: "+cmd|x", cell: '"\'+cmd|x"' },
  { text: "-A1", cell: '"\'-A1"' },
  { text: "+49 151 234", cell: "+49 151 234" },
  { text: "-5.5", cell: "-5.5" },
])("a spreadsheet reads $text as text or number", ({ text, cell }) => {
  expect(csvText([{ text }]).split("\r\n")[1]).toBe(cell);
});
