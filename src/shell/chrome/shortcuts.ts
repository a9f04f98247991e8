import type { MenuEntry } from "../routes/MenuEntry";

/** A shortcut may say in which case it is offered. */
export type Recipe = MenuEntry & { condition?: string; visible?: string; platform?: string };

/** The entries of an org's shortcut document; a new list each time. */
export function shortcuts(document: unknown): Recipe[] {
  const list = Array.isArray(document) ? document : (document as { list?: unknown } | null)?.list;
  return Array.isArray(list) ? list.filter(Boolean) : [];
}
