import { RuleEngine } from "../../expressions/conditions/RuleEngine";
import type { WizardPage } from "../LayoutDocument";

/** The next page that wants to be shown. The last one always does. */
export function nextWizardPage(pages: readonly WizardPage[], current: number, shared: object): number {
  const last = pages.length - 1;
  const next = pages.findIndex(
    ({ config }, index) =>
      index > current && index < last && RuleEngine.processRules(config?.showPage, shared),
  );
  return next === -1 ? last : next;
}
