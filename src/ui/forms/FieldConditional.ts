import { DisplayRule } from "../../core/org/DisplayRule";
import { getPath } from "../../core/support/documents/paths";

/** Shows or enables a field by another value of the same entry. */
export type FieldConditional = {
  /** Path of that value; ":key" stands for the entry's own place in its document. */
  left: string;
  right?: unknown;
  op?: string;
  /** "disable" keeps the field visible while the condition is false; otherwise it is not shown. */
  action?: string;
};

type FieldState = "shown" | "disabled" | "hidden";

/** What a condition makes of its field while the entry is as it is. */
export function fieldState(
  conditional: FieldConditional | undefined,
  entry: unknown,
  place?: string,
): FieldState {
  if (!conditional) return "shown";
  const value = conditional.left === ":key" ? place : getPath(entry, conditional.left);
  if (DisplayRule.matchLeftRight(value, conditional.right, conditional.op || "is")) return "shown";
  return conditional.action === "disable" ? "disabled" : "hidden";
}

/** In documents, only fields beside each other keep their place while they are of no use. */
export function hidesOnly(conditional: FieldConditional | undefined): FieldConditional | undefined {
  return conditional && { ...conditional, action: undefined };
}
