import { EntryVisibility } from "../../core/org/EntryVisibility";
import { AppContext } from "../../core/server/AppContext";
import { SessionService } from "../../core/server/SessionService";
import { Platform } from "../../core/support/platform/Platform";
import type { MenuEntry, MenuOptions, ResolvedMenuEntry } from "./MenuEntry";
import type { RouteEntry } from "./RouteEntry";
import { RouteTables } from "./RouteTables";
import { targetIcons } from "./targetIcons";

/** Turns the targets that menus name into paths of the running target. */
export const MenuPathResolver = {
  get instanceMenu(): readonly RouteEntry[] {
    return Platform.isMobile ? RouteTables.sessionPresentMobile : RouteTables.sessionPresentWeb;
  },

  /** The entries of a menu. One whose condition doesn't hold leads nowhere, and keeps its place. */
  map: (entries?: MenuEntry[]): ResolvedMenuEntry[] =>
    (entries ?? []).map((entry) =>
      EntryVisibility.shouldDisplay({ condition: entry.condition })
        ? MenuPathResolver.processEntry(entry)
        : { ...entry, valid: false },
    ),

  processEntry: (entry: MenuEntry): ResolvedMenuEntry =>
    MenuPathResolver.resolve(MenuPathResolver.instanceMenu)(entry),

  resolve:
    (table: readonly RouteEntry[]) =>
    (entry: MenuEntry): ResolvedMenuEntry => {
      const row = table.find(({ menu }) => menu === entry.target);
      if (!row || row.beta || (row.admin && AppContext.notAdmin)) return { ...entry, valid: false };
      // The key is kept in the caller's entry, so that resolving it again gives the same path.
      entry.runtime ||= SessionService.Instance.setNavigationOptions(entry.options ?? {});
      return {
        ...entry,
        path: MenuPathResolver.processPath(entry.target, row.path, entry),
        valid: true,
        icon: entry.icon || entry.iconClass || targetIcons[entry.target],
        counts: entry.counts ?? row.counts,
      };
    },

  processPath(_target: string, pattern: string, entry: Partial<MenuEntry>): string {
    const { options, name, id, runtime } = entry;
    const values: [placeholder: string, value: unknown][] = [
      [":id", options?.layout],
      [":id", options?.page],
      [":id", options?.id],
      [":name", options?.name],
      [":name", name],
      [":id", id],
      [":opts", runtime],
    ];
    let path = pattern
      .replace(":org", () => AppContext.orgId ?? "")
      .replace(":module", "home")
      .replace("?", "");
    for (const [placeholder, value] of values) {
      if (value) path = path.replace(placeholder, () => encodeURIComponent(String(value)));
    }
    return path.replace(":id", "~").replace(":name", "~").replace(":opts", "~");
  },

  findPath(target: string, options: MenuOptions = {}): string {
    const name = options.name ? encodeURIComponent(options.name) : ":name";
    const id = options.id ? encodeURIComponent(options.id) : ":id";
    const path = `/${AppContext.orgId}/${target}`;
    if (["page", "dashboard", "experimental", "cards"].includes(target)) return `${path}/${name}/${id}`;
    if (namedTargets.includes(target)) return `${path}/${name}`;
    return target === "admin" ? `${path}/org` : path;
  },

  pathFromTarget(target: string, options: MenuOptions = {}): string {
    const row = MenuPathResolver.instanceMenu.find(({ menu }) => menu === target);
    if (!row) return MenuPathResolver.findPath(target, options);
    return MenuPathResolver.processPath(target, row.path, options as Partial<MenuEntry>);
  },
};

const namedTargets = ["stream", "grid", "calendar", "roster", "dispatch-carousel", "script", "page-grid"];
