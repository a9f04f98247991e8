/** An entry of a navigation document or of the shortcut list. It names a target, never a path. */
export type MenuEntry = {
  title?: string;
  /** Menu key of the route that it leads to. */
  target: string;
  name?: string;
  id?: string;
  icon?: string;
  iconClass?: string;
  options?: MenuOptions;
  counts?: UnreadCount;
  /** The key under which screens find the entry's options. */
  runtime?: string;
  /** In which case a shortcut is offered. */
  condition?: string;
  visible?: string;
  platform?: string;
};

/** What the screen is given; any further keys are the screen's own. */
export type MenuOptions = {
  layout?: string;
  page?: string;
  id?: string;
  name?: string;
  url?: string;
  system?: boolean;
  [key: string]: unknown;
};

/** Which number of unread things an entry shows. */
export type UnreadCount = "global" | "org" | "inbox";

/** An entry with the path that it leads to on this target; without one it leads nowhere and is not shown. */
export type ResolvedMenuEntry = MenuEntry & { valid: boolean; path?: string };
