/** What the org sets for an inbox. */
export type InboxOptions = {
  /** The cards of an entry's dispatches. */
  dispatchFormat?: "expanded" | "expanded-no-header" | "user" | "info" | (string & {});
  leftTitle?: string;
  rightTitle?: string;
  /** False: entries can't be removed among the choices. */
  selfDelete?: boolean;
};

export type InboxFilter = {
  /** Only entries about this user. */
  sourceId?: string;
};
