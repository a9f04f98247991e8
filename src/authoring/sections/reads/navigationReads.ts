import type { BackgroundEntry, NavigationDocument } from "../../../core/server/NavigationDocument";
import type { MenuEntry, MenuOptions } from "../../../shell/routes/MenuEntry";
import type { FormReads, Read } from "./FormReads";

const byTarget = "in the options, each target has its own";

const entry: Read<MenuEntry> = {
  title: true,
  target: true,
  name: true,
  icon: true,
  iconClass: true,
  options: true,
  counts: true,
  condition: true,
  id: "older entries have it beside their options",
  runtime: "given while the client runs",
  visible: "of shortcuts",
  platform: "of shortcuts",
};

const shortcut: Read<MenuEntry> = {
  ...entry,
  visible: true,
  platform: true,
  iconClass: "of menus",
  counts: "of menus",
};

const options: Read<Required<Pick<MenuOptions, "id" | "url" | "system" | "layout" | "page" | "name">>> = {
  id: true,
  url: true,
  system: true,
  layout: "older name of the id",
  page: "older name of the id",
  name: byTarget,
};

const menu: Read<NonNullable<NavigationDocument["options"]>> = { start: true, blacklist: true };

const background: Read<BackgroundEntry> = { match: true, urls: true };

export const navigationReads: readonly FormReads[] = [
  { of: "a menu's entry", list: "nav", path: "primary", read: entry },
  {
    of: "the options of a menu's entry",
    list: "nav",
    path: "primary",
    below: "options.",
    read: { ...options, query: true, script: true, queries: true },
  },
  { of: "a menu", list: "nav", path: "options", read: menu },
  { of: "a background", list: "nav", path: "background", read: background, unread: ["variant"] },
  { of: "a shortcut", list: "shortcut", path: "list", read: shortcut },
];
