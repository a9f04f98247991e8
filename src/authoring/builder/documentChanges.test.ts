/*
 * Pins down how entries of a document are added, moved, renamed and removed. The functions return
 * a new document, mostly with the path where the entry is now, and the tests check both. Since
 * toEqual ignores the order of keys, that order is compared through JSON texts or key lists.
 */
import { expect, test, vi } from "vitest";
import type { ArraySection, ObjectSection } from "../sections/BuilderSection";
import {
  addProperty,
  addRow,
  moveChild,
  moveKey,
  moveRow,
  removeEntry,
  renameEntry,
} from "./documentChanges";
import { readDocument } from "./documentText";
import { entryAt, entryPath, withEntry } from "./entryPath";

/**
 * An object section has keyed entries that start from a template; the array section below has
 * none, so its new rows start as an empty object.
 */
const steps: ObjectSection = { kind: "object", path: "steps", template: { tasks: [] } };
const days: ArraySection = { kind: "array", path: "days" };

// The keys contain what a path is written with, such as dots, brackets, quotes and backslashes, or
// look like an index.
test.each(["intake", "two words", "v1.2", "a[0]", "2024", "$", ".", "Ann's 1.5", '"a.b" \\ it\'s'])(
  "an entry with the key %j is found, changed and removed without touching its neighbours",
  (key) => {
    const document = { first: 1, [key]: { old: true }, last: 2 };
    // Each key is tried at the top of the document, whose path is a dot, and one level down.
    for (const [whole, above] of [
      [document, "."],
      [{ steps: document }, "steps"],
    ] as const) {
      const path = entryPath(above, key);
      expect(entryAt(whole, path)).toEqual({ old: true });
      const changed = entryAt(withEntry(whole, path, { new: true }), above);
      expect(changed).toEqual({ ...document, [key]: { new: true } });
      expect(Object.keys(changed as object)).toEqual(Object.keys(document));
      expect(entryAt(removeEntry(whole, path), above)).toEqual({ first: 1, last: 2 });
    }
  },
);

test("a renamed entry keeps its place and overwrites no other", () => {
  const document = { steps: { intake: 1, review: 2, review_: 3 }, other: {} };
  const { document: renamed, path } = renameEntry(document, "steps.intake", "review");
  // Both review and review_ are taken, so underscores are added until review__ is free. The
  // renamed key stays first.
  expect(JSON.stringify(renamed)).toBe('{"steps":{"review__":1,"review":2,"review_":3},"other":{}}');
  expect(path).toBe("steps.review__");
  expect(renameEntry(document, "steps.intake", "intake")).toEqual({ document, path: "steps.intake" });
  // What every object answers to would be lost among the document's own keys.
  expect(renameEntry(document, "steps.intake", "constructor").path).toBe("steps.constructor_");
});

test("a new entry is a copy of its template under a key of its own", () => {
  // The first draw, 0, leads to property1000, which exists already. So a second is made, and 0.5
  // leads to property5500.
  const random = vi.spyOn(Math, "random").mockReturnValueOnce(0).mockReturnValueOnce(0.5);
  const first = addProperty({ steps: { property1000: "kept" } }, steps);
  expect(first).toEqual({
    document: { steps: { property1000: "kept", property5500: { tasks: [] } } },
    path: "steps.property5500",
  });
  // If the template itself were put in, editing the new entry could change the template for later
  // ones.
  expect(entryAt(first.document, first.path)).not.toBe(steps.template);
  random.mockRestore();
  // Two people who add one to the same document mean two entries.
  expect(addProperty({}, steps).path).not.toBe(addProperty({}, steps).path);
  // The first key is used while it is free; after that, keys are drawn at random again.
  const led = { ...steps, firstKey: "start" };
  expect(addProperty({}, led).path).toBe("steps.start");
  expect(addProperty({ steps: { start: {} } }, led).path).toMatch(/^steps\.property\d+$/);
  expect(addRow({}, days)).toEqual({ document: { days: [{}] }, path: "days[0]" });
});

test("moving and removing rows and keys keeps all of them, and says where the moved one is", () => {
  const document = { days: ["a", null, "c"], steps: { one: 1, two: 2, three: 3 } };
  // The row is taken out first and then put in at index 2 of what is left, which makes it the
  // last. The empty row counts like the others.
  expect(moveRow(document, "days", 0, 2)).toMatchObject({
    document: { days: [null, "c", "a"] },
    path: "days[2]",
  });
  expect(removeEntry(document, "days[1]")).toMatchObject({ days: ["a", "c"] });
  const moved = moveKey(document, "steps", 2, 0);
  expect(JSON.stringify(entryAt(moved.document, "steps"))).toBe('{"three":3,"one":1,"two":2}');
  expect(moved.path).toBe("steps.three");
  // The functions must leave the document they are given as it was.
  expect(document).toEqual({ days: ["a", null, "c"], steps: { one: 1, two: 2, three: 3 } });
});

test("an item changes places within its group, and joins another one ahead of its target", () => {
  const document = { days: [{ variants: { easy: ["a", "b", "c"], hard: ["x", "y"] } }] };
  const groups = "days[0].variants";
  // Within a group the two items swap: a and c change places and b stays. Moving a behind c would
  // give b, c, a instead.
  const within = moveChild(document, groups, { group: "easy", index: 0 }, { group: "easy", index: 2 });
  expect(entryAt(within.document, groups)).toEqual({ easy: ["c", "b", "a"], hard: ["x", "y"] });
  // Between groups nothing is swapped: b leaves easy and goes in before x, so hard grows to three
  // items.
  const across = moveChild(document, groups, { group: "easy", index: 1 }, { group: "hard", index: 0 });
  expect(entryAt(across.document, groups)).toEqual({ easy: ["a", "c"], hard: ["b", "x", "y"] });
  expect(across.path).toBe("days[0].variants.hard[0]");
});

test("only an object is a document", () => {
  // An empty text and a stored null count as a document without entries, so building can start
  // from them. Lists, numbers and broken texts give undefined.
  expect(["", "null", "{}"].map(readDocument)).toEqual([{}, {}, {}]);
  expect(["[]", "5", '{"a":', "text"].map(readDocument)).toEqual(Array(4).fill(undefined));
});
