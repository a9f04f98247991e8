import { safeParse } from "../../core/support/documents/safeParse";
import { RuleEngine } from "../../expressions/conditions/RuleEngine";

/** What the catalogue does with a kind of program for those to whom the rule applies. */
export type CatalogRule = {
  name?: string;
  rule?: string;
  show?: boolean;
  /** Shows the start dates. */
  dates?: boolean;
  join?: boolean;
  /** Markdown. */
  text?: string;
  noUpcoming?: string;
};

/** The first rule that holds for the member; a kind without one is not in the catalogue. */
export function catalogRule(
  catalogRules: string | null | undefined,
  userId: string,
): CatalogRule | undefined {
  const { rules } = (safeParse(catalogRules) ?? {}) as { rules?: (CatalogRule | null)[] };
  if (!Array.isArray(rules)) return undefined;
  const decisive = rules.find((entry) => entry && RuleEngine.run(entry.rule, { userId }));
  return decisive?.show ? decisive : undefined;
}
