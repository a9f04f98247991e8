import { DisplayRule } from "../../core/org/DisplayRule";
import { getPath } from "../../core/support/paths";

/** Shows or enables a field by another value of the same document. */
export type FieldConditional = {
  left: string;
  right?: unknown;
  op?: string;
  /** "disable" keeps the field visible while the condition is false; otherwise it is not shown. */
  action?: string;
};

export type FieldState = "shown" | "disabled" | "hidden";

/** What a condition makes of its field while the document is as it is. */
export function fieldState(conditional: FieldConditional | undefined, document: unknown): FieldState {
  if (!conditional) return "shown";
  const value = getPath(document, conditional.left);
  if (DisplayRule.matchLeftRight(value, conditional.right, conditional.op || "is")) return "shown";
  return conditional.action === "disable" ? "disabled" : "hidden";
}
