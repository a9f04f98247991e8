import { expect, test } from "vitest";
import { searchable } from "./texts";

test.each([
  ["Sørensen", "sorensen "],
  ["Łukasz O'Leary", "lukasz o’leary"],
  ["Åland Islands", "aland"],
  ["José", "JOSÉ"],
  ["Emma  Lee", "emma lee"],
  ["佐々木 健", "佐々木"],
])("%s is found by '%s'", (name, typed) => {
  expect(searchable(name)).toContain(searchable(typed));
});
