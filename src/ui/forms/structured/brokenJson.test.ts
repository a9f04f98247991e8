import { expect, test } from "vitest";
import { brokenJson, jsonTextOf, typedJson } from "./brokenJson";

test("texts with mistakes stand in a document's text as they were typed, and are counted", () => {
  const typed = '{"c": "$& \\"';
  const document = { a: 1, b: brokenJson(typed), days: [{ opts: brokenJson("") }] };
  expect(jsonTextOf(document)).toEqual({
    text: `{\n  "a": 1,\n  "b": ${typed},\n  "days": [\n    {\n      "opts": \n    }\n  ]\n}`,
    errorCount: 2,
  });
  expect(typedJson(JSON.parse(JSON.stringify(document)).b)).toBe(typed);
  expect(jsonTextOf({ a: 1 })).toEqual({ text: '{"a":1}', errorCount: 0 });
});
