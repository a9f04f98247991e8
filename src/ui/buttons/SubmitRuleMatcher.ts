import { withinStepsOr } from "../../core/support/documents/steps";
import { orgPattern } from "../../core/support/texts/orgPattern";
import { RuleEngine } from "../../expressions/conditions/RuleEngine";

/** An org's rule about a submit button. */
export type SubmitRule = {
  /** Regular expression; without one the rule never applies. */
  match?: string;
  /** Condition text; "true" or none always holds. */
  rule?: string;
  action?: "enable" | "disable" | "hide";
  /** Shown on the button while it is disabled. */
  message?: string;
  /** Handles to which the rule does not apply. */
  except?: string[];
};

function matches(pattern: string, path: string): boolean {
  try {
    return orgPattern(pattern).test(path);
  } catch {
    return false;
  }
}

export const SubmitRuleMatcher = {
  /** The rule that holds for what has this handle. */
  ruleFor(path?: string | null, rules?: SubmitRule[] | null, handle?: string | null): SubmitRule | undefined {
    const applying = SubmitRuleMatcher.test(path, rules);
    return handle && applying?.except?.includes(handle) ? undefined : applying;
  },

  /** The first rule that applies to the path. */
  test(path?: string | null, rules?: SubmitRule[] | null): SubmitRule | undefined {
    if (!path) return undefined;
    return withinStepsOr(undefined, "The rules of submit buttons", () =>
      rules?.find(
        ({ match, rule }) =>
          match && matches(match, path) && (!rule || rule === "true" || RuleEngine.run(rule, {})),
      ),
    );
  },
};
