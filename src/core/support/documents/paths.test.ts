import { describe, expect, test } from "vitest";
import { getPath, setPath, writePath } from "./paths";

const document = { a: { b: [{ c: 3, "x y": 4 }] }, length: 0 };

test.each([
  ["a.b[0].c", 3],
  ["a.b.0.c", 3],
  ['a.b[0]["x y"]', 4],
  ["a.b[1].c", undefined],
  ["a.b[0].c.d", undefined],
  ["a.b.length", 1],
  ["", undefined],
  ["constructor.name", undefined],
  ["a.__proto__", undefined],
  ["toString", undefined],
])("%s reads %s", (path, value) => {
  expect(getPath(document, path)).toBe(value);
});

describe("setPath", () => {
  test("leaves the old document and shares what it doesn't touch", () => {
    const old = { a: { b: 1 }, c: { d: 2 } };
    const changed = setPath(old, "a.b", 5);
    expect(changed).toEqual({ a: { b: 5 }, c: { d: 2 } });
    expect(old.a.b).toBe(1);
    expect(changed.c).toBe(old.c);
  });

  test("makes the lists and records on the way", () => {
    expect(setPath({}, "rows[1].name", "Ada")).toEqual({ rows: [undefined, { name: "Ada" }] });
  });
});

test.each(["__proto__.polluted", "constructor.prototype.polluted", "a.__proto__.polluted"])(
  "writing to %s reaches no prototype",
  (path) => {
    setPath({ a: {} }, path, true);
    writePath({ a: {} }, path, true);
    expect(({} as Record<string, unknown>).polluted).toBeUndefined();
  },
);
