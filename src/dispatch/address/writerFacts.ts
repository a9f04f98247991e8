import { AppContext } from "../../core/server/AppContext";
import { SessionService } from "../../core/server/SessionService";
import { LocalStore } from "../../core/support/storage/LocalStore";
import type { AddressFacts, Lane } from "./entryAddress";

/** What its author may do, and did last, in the org where they write. Plain data. */
export type WriterFacts = Pick<AddressFacts, "me" | "lanes" | "readable" | "remembered">;

/** Where the privacy that a member chose last for a tracker is kept. */
const levelKey = (trackerId: string) => `tracker:${trackerId}:security`;

export const rememberLevel = (trackerId: string, level: string): void =>
  LocalStore.Instance.setOrgItem(levelKey(trackerId), level);

export function writerFacts(trackerId?: string | null): WriterFacts {
  const { Instance } = SessionService;
  const named = ({ id, handle }: Lane) => ({ id, handle });
  return {
    me: AppContext.userId,
    lanes: Instance.getSwimlaneAsPost().map(named),
    readable: Instance.getSwimlaneList().map(named),
    remembered: trackerId ? LocalStore.Instance.getOrgItem(levelKey(trackerId)) : undefined,
  };
}
