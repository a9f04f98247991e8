import { AppContext } from "../../core/server/AppContext";
import { SessionService } from "../../core/server/SessionService";
import { MenuPathResolver } from "./MenuPathResolver";
import { matchRoute } from "./matchRoute";

/** These show nothing until an admin says which of the org's pages is meant. */
const ofPages = ["page", "wiki", "dashboard", "cards"];

/** Some start pages exist on one build only, or for admins only. */
function isOpenHere(path: string | undefined): path is string {
  const { row, params } = (path && matchRoute(MenuPathResolver.instanceMenu, path)) || {};
  if (!row || row.menu === "start" || (row.admin && AppContext.notAdmin)) return false;
  return !ofPages.includes(row.menu) || params?.id !== undefined;
}

/** The current org's start page, else its first tab that leads somewhere, else its chat. */
export function homePath(start = SessionService.Instance.startPage): string {
  const session = SessionService.Instance;
  // The start screen waits for the org, and says so when it can't be read.
  if (!session.hasOrg) return `/${AppContext.orgId}/start`;
  const tabs = MenuPathResolver.map(session.getNavigation()?.primary);
  return [start, ...tabs.map(({ path }) => path)].find(isOpenHere) ?? `/${AppContext.orgId}/chat`;
}
