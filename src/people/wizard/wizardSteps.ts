/** What an org adds to the wizard: ids of wiki pages (`start`, `finish`) and of trackers (`intake`, `edit`). */
export type WizardSettings = { start?: string; intake?: string; edit?: string; finish?: string };

export type WizardStep = "welcome" | "page1" | "page2" | "page3" | "image" | "intake" | "edit" | "finish";

/** New members are welcomed when the org has a page for it. */
export const isWelcome = ({ start }: WizardSettings, startup: boolean): boolean => startup && Boolean(start);

export function wizardSteps(settings: WizardSettings, startup: boolean): WizardStep[] {
  const welcome = isWelcome(settings, startup);
  const steps: WizardStep[] = ["page1", "page2", "page3", "image"];
  if (welcome) steps.unshift("welcome");
  if (welcome && settings.intake) steps.push("intake");
  else if (settings.edit) steps.push("edit");
  return [...steps, "finish"];
}
