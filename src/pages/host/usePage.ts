import { createContext, useContext, useRef, useSyncExternalStore } from "react";
import { PageState, type PageValues } from "./PageState";

export const PageContext = createContext(new PageState());

/**
 * Reads the page's data and shared values: `usePage(({ shared }) => shared.mood)`. The cell is drawn again only when
 * what it reads has changed. `read` may make a new list or record of what it needs; its entries are compared.
 */
export function usePage<Read>(read: (page: PageValues) => Read): Read {
  const page = useContext(PageContext);
  const latest = useRef<{ read: Read }>(undefined);
  return useSyncExternalStore(page.listen, () => {
    const next = read(page.state);
    if (!latest.current || !isSame(latest.current.read, next)) latest.current = { read: next };
    return latest.current.read;
  });
}

function isSame(before: unknown, after: unknown): boolean {
  if (Object.is(before, after)) return true;
  if (Array.isArray(before) && Array.isArray(after)) {
    return before.length === after.length && after.every((entry, index) => Object.is(before[index], entry));
  }
  if (!isPlainRecord(before) || !isPlainRecord(after)) return false;
  const keys = Object.keys(after);
  return (
    keys.length === Object.keys(before).length &&
    keys.every((key) => key in before && Object.is(before[key], after[key]))
  );
}

/** Dates and the like have no entries to compare. */
function isPlainRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === "object" && value !== null && Object.getPrototypeOf(value) === Object.prototype;
}
