import { MenuPathResolver } from "./MenuPathResolver";
import { matchRoute } from "./matchRoute";
import type { ScreenName } from "./RouteTables";
import { screens } from "./screens";

/** Fetches the code of the screen that a path leads to, before anybody goes there. */
export async function fetchScreen(path: string): Promise<void> {
  const name = matchRoute(MenuPathResolver.instanceMenu, path.replace(/\?.*/, ""))?.row?.screen;
  const screen = screens[name as ScreenName];
  if (screen && screen !== "later") await screen.fetch();
}
