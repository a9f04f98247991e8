import type { MenuEntry } from "../../../shell/routes/MenuEntry";
import type { Behavior } from "../../behaviors/BehaviorRunner";

/** Something that a page offers to do. It can lead wherever a menu's entry can. */
export type LayoutAction = Partial<Omit<MenuEntry, "options">> &
  Behavior & {
    description?: string;
    background?: string;
    foreground?: string;
    backgroundImage?: string;
    boxShadow?: string;
    padding?: string;
    border?: string;
    disabled?: boolean;
    /** Of a plain button. */
    variant?: string;
    size?: string;
    color?: string;
    options?: object;
  };
