import { Store, useStore } from "../../core/support/Store";
import type { GlobalUnreadEntry, OrgUnreadEntry } from "./UnreadLists";

/** How much is unread: in the current org, in all orgs of the person, and in their workflow inbox. */
export type UnreadStats = {
  /** Without the channel that is open. */
  orgList: readonly OrgUnreadEntry[];
  /** Up to when each channel with unread messages was read, by its id; missing until they were first counted. */
  readMarks?: Readonly<Record<string, number>>;
  /** In the org's channels, without the person's own. */
  orgCount: number;
  /** In the person's own channel of the org. */
  selfCount: number;
  globalList: readonly GlobalUnreadEntry[];
  globalCount: number;
  inboxStart: number;
  inboxActive: number;
  /** What waits anywhere, less the own channel, with the new inbox entries. */
  unified: number;
};

const nothingUnread: UnreadStats = {
  orgList: [],
  orgCount: 0,
  selfCount: 0,
  globalList: [],
  globalCount: 0,
  inboxStart: 0,
  inboxActive: 0,
  unified: 0,
};

const stats = new Store(nothingUnread);

export const unreadStats = {
  get current(): UnreadStats {
    return stats.state;
  },

  change(part: Partial<UnreadStats>): UnreadStats {
    const next = { ...stats.state, ...part };
    stats.set({ ...next, unified: next.globalCount - next.selfCount + next.inboxStart });
    return stats.state;
  },

  clear(): void {
    stats.set(nothingUnread);
  },
};

/** The numbers for badges, drawn again when they change. */
export function useUnreadStats(): UnreadStats {
  return useStore(stats);
}
