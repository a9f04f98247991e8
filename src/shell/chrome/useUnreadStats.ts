/** How much is unread, as the chat counts it. */
export type UnreadStats = {
  /** In the person's own channel of the current org. */
  selfCount: number;
  /** In all orgs together, less their own channel, with the open inbox items. */
  unified: number;
  /** In all orgs together. */
  globalCount: number;
  /** By channel of the current org. */
  orgList: { id: string; count: number }[];
};

const nothingUnread: UnreadStats = { selfCount: 0, unified: 0, globalCount: 0, orgList: [] };

/** This version of the client has no chat yet, so nothing is unread. */
export const useUnreadStats = (): UnreadStats => nothingUnread;
