/*
 * Holds navigation as plain data, one set for mobile and one for web, built from the same entry
 * objects. An edit to a shared entry therefore shows in both.
 */
import type { NavigationDocument } from "../../core/server/NavigationDocument";
import type { MenuEntry } from "./MenuEntry";

const stream: MenuEntry = { title: "stream", target: "stream", iconClass: "fa fa-clock" };
const calendar: MenuEntry = { title: "calendar", target: "calendar", iconClass: "far fa-calendar" };
/**
 * It has no target of its own, as mobile leads to "channels" and web to "chat"; each menu adds its
 * own in a copy.
 */
const chat = { title: "chat", iconClass: "far fa-comment-alt" };

/**
 * Mobile uses this very list, while web copies it behind an administration entry, so an entry
 * added here appears in both.
 */
const system: MenuEntry[] = [
  { title: "profile", target: "profile", icon: "fal fa-user" },
  { title: "sent", target: "outbox", icon: "fal fa-inbox-out" },
  { title: "Local files", target: "files", icon: "fal fa-download" },
  { title: "about", target: "about", icon: "fal fa-info-circle" },
  { title: "logout", target: "logout", icon: "fal fa-sign-out" },
];

/** The navigation of an organisation that has set up none, and the drawer's fixed entries. */
export const DefaultMenus = {
  start: { target: "chat" } satisfies MenuEntry,
  mobile: {
    primary: [stream, calendar, { ...chat, target: "channels" }],
    options: { start: { index: 0 } },
  } satisfies NavigationDocument,
  web: {
    primary: [stream, calendar, { ...chat, target: "chat" }],
    options: { start: { target: "stream" } },
  } satisfies NavigationDocument,
  system: {
    mobile: system,
    web: [{ title: "administration", target: "admin", icon: "fas fa-cogs" }, ...system],
  },
};
