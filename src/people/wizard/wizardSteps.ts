/** What an org adds to the wizard: ids of wiki pages (`start`, `finish`) and of trackers (`intake`, `edit`). */
export type WizardSettings = { start?: string; intake?: string; edit?: string; finish?: string };

export type WizardStep = "welcome" | "page1" | "page2" | "page3" | "image" | "intake" | "edit" | "finish";

/** New members are welcomed when the org has a page for it. What is closed to them is left out. */
export function wizardSteps(
  settings: WizardSettings,
  startup: boolean,
  closed: readonly (keyof WizardSettings)[] = [],
): WizardStep[] {
  const isOpen = (part: keyof WizardSettings) => Boolean(settings[part]) && !closed.includes(part);
  const isWelcome = startup && Boolean(settings.start);
  const steps: WizardStep[] = ["page1", "page2", "page3", "image"];
  if (isWelcome && isOpen("start")) steps.unshift("welcome");
  const entry = isWelcome && settings.intake ? "intake" : "edit";
  if (isOpen(entry)) steps.push(entry);
  return [...steps, "finish"];
}
