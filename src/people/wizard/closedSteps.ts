import type { WizardSettings } from "./wizardSteps";

/** What the org names for its wizard, but doesn't open to this person: a group may lack the right to it. */
export async function closedSteps(settings: WizardSettings): Promise<readonly (keyof WizardSettings)[]> {
  const isTracker = async (id: string) => {
    const { newAddress } = await import("../../dispatch/address/newAddress");
    const address = await newAddress(id).catch(() => undefined);
    // Answers that may not go to its swimlane stay with their author.
    return !(address?.state === "refused" && address.reason === "tracker");
  };
  const isPage = async (id: string) => {
    const { WikiPageService } = await import("../../programs/wiki/WikiPageService");
    // A page that can't be read just now says so in its place.
    const reply = await WikiPageService.Instance.getById(id).catch(() => undefined);
    return !reply || Boolean(reply.data.pages?.length);
  };
  const isOpen = { start: isPage, finish: isPage, intake: isTracker, edit: isTracker };
  const parts = (Object.keys(isOpen) as (keyof WizardSettings)[]).filter((part) => settings[part]);
  const answers = await Promise.all(parts.map((part) => isOpen[part](settings[part]!)));
  return parts.filter((_, index) => !answers[index]);
}
