import { DisplayRule } from "../../core/org/DisplayRule";
import { isMissing } from "../../core/support/documents/isMissing";
import { getPath } from "../../core/support/documents/paths";
import { RuleEngine } from "../../expressions/conditions/RuleEngine";

/** When a field may be filled in: by a condition text ("rule") or by one comparison ("condition"). */
export type CaptureRule = {
  setting?: string;
  text?: string;
  action?: string;
  left?: string;
  right?: unknown;
  operator?: string;
  op?: string;
};

type Entry = {
  value?: unknown;
  /** The field had a value since it was opened. */
  wasFilled?: boolean;
  document: Record<string, unknown>;
  userId?: string;
};

export function captureState(rule: CaptureRule | undefined, entry: Entry): "open" | "disabled" | "hidden" {
  switch (rule?.setting) {
    case "never":
      return "hidden";
    case "exists":
      // What somebody has just turned off stays under their finger.
      return entry.value || (entry.wasFilled && !isMissing(entry.value)) ? "open" : "hidden";
    case "rule":
    case "condition":
      if (holds(rule, entry) || (rule.setting === "rule" && rule.action === "show")) return "open";
      return rule.action === "disable" ? "disabled" : "hidden";
    default:
      return "open";
  }
}

function holds(rule: CaptureRule, { document, userId }: Entry): boolean {
  if (rule.setting === "rule") return RuleEngine.run(rule.text, { userId, values: document });
  const left = rule.left ? getPath(document, rule.left) : undefined;
  return DisplayRule.matchLeftRight(left, rule.right, rule.operator ?? rule.op ?? "is");
}
