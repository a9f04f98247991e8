import { useState } from "react";
import { OrgSettings } from "../../core/server/OrgSettings";
import { type SubmitRule, SubmitRuleMatcher } from "../../ui/buttons/SubmitRuleMatcher";
import type { ContentPlace } from "./ContentPlace";

export const taskRules = () => OrgSettings.setting<SubmitRule[] | undefined>("content", undefined);

/** Whether an org's rule keeps a task from being begun. What it says at first holds for as long as the screen is shown. */
export function useClosedTask({ id, handle }: ContentPlace): boolean {
  const [rule] = useState(() => SubmitRuleMatcher.ruleFor(id, taskRules(), handle));
  return rule?.action === "hide" || rule?.action === "disable";
}
