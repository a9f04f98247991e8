import { AppContext } from "../../core/server/AppContext";
import { SessionService } from "../../core/server/SessionService";
import { LocalStore } from "../../core/support/storage/LocalStore";
import type { AddressFacts } from "./entryAddress";

/** Where the privacy that a member chose last for a tracker is kept. */
const levelKey = (trackerId: string) => `tracker:${trackerId}:security`;

export const rememberLevel = (trackerId: string, level: string): void =>
  LocalStore.Instance.setOrgItem(levelKey(trackerId), level);

/** What the signed-in person may do, and did last, in the org that is open. */
export const writerFacts = (
  trackerId?: string | null,
): Pick<AddressFacts, "me" | "lanes" | "remembered"> => ({
  me: AppContext.userId,
  lanes: SessionService.Instance.getSwimlaneAsPost(),
  remembered: trackerId ? LocalStore.Instance.getOrgItem(levelKey(trackerId)) : undefined,
});
