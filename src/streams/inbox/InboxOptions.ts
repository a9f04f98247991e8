import { flag, record, text } from "../../core/support/documents/documentShape";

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

const shape = record<InboxOptions>({
  dispatchFormat: text,
  leftTitle: text,
  rightTitle: text,
  selfDelete: flag,
});

/** Menus and pages hold them as their authors wrote them. */
export const readInboxOptions = (opts: unknown): InboxOptions => shape(opts, "Inbox options") ?? {};
