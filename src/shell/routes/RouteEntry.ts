import type { UnreadCount } from "./MenuEntry";

/** One address of the client. Rows hold no component, so menus can be resolved without loading a screen. */
export type RouteEntry = {
  title: string;
  /** ":x" is a parameter of one segment, ":x?" one that may be missing. */
  path: string;
  /** Without it the row also serves longer addresses below its own. */
  exact?: boolean;
  /** The name of the screen; only the placeholder for outside links has none. */
  screen?: string;
  /** What menu entries call this row. */
  menu: string;
  /** "quiet": without the speed dial. "none": on the phone also without the top bar, as the screen has its own. */
  frame?: "quiet" | "none";
  admin?: boolean;
  /** Not for menus yet. */
  beta?: boolean;
  counts?: UnreadCount;
};
