import { AppContext } from "../../core/server/AppContext";
import { SessionService } from "../../core/server/SessionService";
import { MenuPathResolver } from "./MenuPathResolver";
import { matchRoute } from "./matchRoute";

/** Some start pages exist on one build only, or for admins only. */
function isOpenHere(path: string | undefined): path is string {
  const row = path && matchRoute(MenuPathResolver.instanceMenu, path)?.row;
  return Boolean(row && row.menu !== "start" && !(row.admin && AppContext.notAdmin));
}

/** The current org's start page, else its first tab that leads somewhere, else its chat. */
export function homePath(): string {
  const session = SessionService.Instance;
  // The start screen waits for the org, and says so when it can't be read.
  if (!session.hasOrg) return `/${AppContext.orgId}/start`;
  const tabs = MenuPathResolver.map(session.getNavigation()?.primary);
  return [session.startPage, ...tabs.map(({ path }) => path)].find(isOpenHere) ?? `/${AppContext.orgId}/chat`;
}
