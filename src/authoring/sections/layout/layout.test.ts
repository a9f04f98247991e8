/*
 * Checks that each setting a cell's samples or shapes use can be edited: a form field has to be
 * shown for it, or `withoutField` has to name it.
 */
import { expect, test } from "vitest";
import { cellKinds } from "../../../pages/cells/cellKinds";
import type { MarkupCellKind } from "../../../pages/cells/MarkupCellKind";
import { fieldState } from "../../../ui/forms/FieldConditional";
import { LayoutRowForm } from "./LayoutRowForm";

/** Settings that are written as JSON, or in the editor for formatted text. */
const withoutField: Partial<Record<MarkupCellKind, readonly string[]>> = {
  actions: ["body"],
  attributes: ["variant", "profile", "config"],
  catalog: ["products"],
  compute: ["behaviors"],
  generate: ["generate"],
  groups: ["behavior", "options"],
  inbox: ["filter", "inbox"],
  instructions: ["marker"],
  marker: ["marker", "metrics", "alternate"],
  purchase: ["products", "options"],
  schedule: ["fixed", "action"],
  scheduleResource: ["opts"],
  stripe: ["products", "options"],
  text: ["body"],
  wiki: ["connect"],
};

test.each(Object.entries(cellKinds))(
  "the form of a %s has all that it reads",
  (kind, { samples, shapes }) => {
    const read = [...samples.flatMap((sample) => Object.keys(sample)), ...Object.keys(shapes)];
    // Asks for the state as the form would, with a cell that has nothing but its `tile`.
    const fields = LayoutRowForm.filter(
      ({ conditional }) => fieldState(conditional, { tile: kind }) === "shown",
    );
    const known = [...fields.map(({ path }) => path), ...(withoutField[kind as MarkupCellKind] ?? [])];
    // Compares first segments only: `form.default` and `form.opts.enum` both count as `form`, so
    // one field covers everything below that key.
    const keys = (paths: readonly string[]) => new Set(paths.map((path) => path.split(".")[0]!));
    // Comparing a list with `[]` makes a failure name the missing keys.
    expect([...keys(read)].filter((key) => key !== "display" && !keys(known).has(key))).toEqual([]);
  },
);
