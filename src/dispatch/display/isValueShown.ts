import { RuleEngine } from "../../expressions/conditions/RuleEngine";

/** When a value is shown: always, when it has one, never, or by a condition. */
export type ValueRule = { setting?: string; text?: string; action?: string };

type Entry = { userId?: string | null; values: object };

export function isValueShown(
  rule: ValueRule | undefined,
  value: unknown,
  { userId, values }: Entry,
): boolean {
  switch (rule?.setting) {
    case "exists":
      return Boolean(value);
    case "never":
      return false;
    case "rule":
      return !rule.text || RuleEngine.run(rule.text, { userId, values }) === (rule.action === "show");
    default:
      return true;
  }
}
