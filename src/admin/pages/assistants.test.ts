import { expect, test } from "vitest";
import { fieldState } from "../../ui/forms/FieldConditional";
import type { FieldSpec } from "../../ui/forms/FieldSpec";
import assistants from "./assistants";

test("a story keeps the kind by which members find it; what isn't one can become a form", () => {
  const fields: readonly FieldSpec[] = assistants.fields;
  const kind = fields.find(({ path }) => path === "kind");
  expect(fieldState(kind?.conditional, assistants.firstChanges)).toBe("hidden");
  expect(fieldState(kind?.conditional, assistants.template)).toBe("shown");
});
