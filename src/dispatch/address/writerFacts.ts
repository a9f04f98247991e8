import { AppContext } from "../../core/server/AppContext";
import { SessionService } from "../../core/server/SessionService";
import { LocalStore } from "../../core/support/storage/LocalStore";
import type { AddressFacts } from "./entryAddress";

/** What its author may do, and did last, in the org where they write. Plain data. */
export type WriterFacts = Pick<AddressFacts, "me" | "lanes" | "remembered">;

/** Where the privacy that a member chose last for a tracker is kept. */
const levelKey = (trackerId: string) => `tracker:${trackerId}:security`;

export const rememberLevel = (trackerId: string, level: string): void =>
  LocalStore.Instance.setOrgItem(levelKey(trackerId), level);

export function writerFacts(trackerId?: string | null): WriterFacts {
  const { Instance } = SessionService;
  const lanes = [...Instance.getSwimlaneAsPost(), ...Instance.getSwimlaneList()];
  return {
    me: AppContext.userId,
    lanes: lanes.map(({ id, handle }) => ({ id, handle })),
    remembered: trackerId ? LocalStore.Instance.getOrgItem(levelKey(trackerId)) : undefined,
  };
}
