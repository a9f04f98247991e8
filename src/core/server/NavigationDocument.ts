import type { MenuEntry } from "../../shell/routes/MenuEntry";

/** An org's menus. Admins write `menu` and `buttons`; the screens show `primary` and `secondary`. */
export type NavigationDocument = {
  menu?: MenuEntry[];
  buttons?: MenuEntry[];
  primary?: MenuEntry[];
  secondary?: MenuEntry[];
  options?: {
    /** Where the client starts: a menu target, or the place of an entry in `primary`. */
    start?: { target?: string; options?: MenuEntry["options"]; index?: number };
    blacklist?: string[];
  };
  /** What lies behind the screens; the first that fits counts. */
  background?: BackgroundEntry[];
};

/** Pictures for the screens whose path matches a pattern. */
export type BackgroundEntry = { match?: string; urls?: string[] };
