import { afterEach, expect, test } from "vitest";
import { traits } from "../traits";
import { shapeList } from "./shapeAnswers";

afterEach(() => traits.delete("late"));

test("a platform whose lists are late leaves a new record out of plain lists and of pages", () => {
  traits.add("late");
  const rows = [{ createdAt: new Date().toISOString() }];
  expect(shapeList("triggers", {}, rows)).toEqual([]);
  expect(shapeList("users", {}, { entries: rows })).toEqual({ entries: [] });
});
