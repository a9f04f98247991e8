import type { DefaultMenus } from "../../shell/routes/DefaultMenus";
import type { MenuPathResolver } from "../../shell/routes/MenuPathResolver";
import { Slot } from "./Slot";

/** The routes that menu targets lead to, and the menus of an org that has none of its own. */
export const navigationSlot = new Slot<{
  defaultMenus: typeof DefaultMenus;
  pathResolver: Pick<typeof MenuPathResolver, "map" | "pathFromTarget" | "processEntry">;
}>("navigation");
