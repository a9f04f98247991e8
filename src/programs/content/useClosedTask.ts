import { useState } from "react";
import { OrgSettings } from "../../core/server/OrgSettings";
import { type SubmitRule, SubmitRuleMatcher } from "../../ui/buttons/SubmitRuleMatcher";
import type { ContentPlace } from "./ContentPlace";

export const taskRules = () => OrgSettings.setting<SubmitRule[] | undefined>("content", undefined);

/** The org's rule that keeps a task from being done. What it says at first holds for as long as the screen is shown. */
export function useClosedTask({ id, handle }: ContentPlace): SubmitRule | undefined {
  const [rule] = useState(() => SubmitRuleMatcher.ruleFor(id, taskRules(), handle));
  return rule?.action === "hide" || rule?.action === "disable" ? rule : undefined;
}
