import { DisplayRule } from "../../core/org/DisplayRule";
import type { ProfileConfig, ProfileTab } from "../../core/org/OrgConfig";
import { RuleEngine } from "../../expressions/conditions/RuleEngine";

export type VisibleTab = ProfileTab & {
  /** The place in the org's list, which stays the same for every viewer. */
  index: number;
};

/** The tabs of a user's profile that the signed-in person may see. */
export function visibleTabs(config: ProfileConfig | undefined, userId: string): VisibleTab[] {
  return (config?.tabs ?? [])
    .map((tab, index) => ({ ...tab, index }))
    .filter(({ condition, show }) =>
      condition ? RuleEngine.run(condition, { userId }) : DisplayRule.displayRule(show, userId),
    );
}
