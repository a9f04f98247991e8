import type { FieldSpec } from "../../ui/forms/FieldSpec";

/** Decides on members' screens whether what it belongs to is there. */
export const condition = {
  path: "condition",
  resource: "admin.form.condition",
  config: { isCondition: true },
} as const satisfies FieldSpec;
