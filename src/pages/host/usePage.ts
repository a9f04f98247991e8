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
  if (!isCollection(before) || !isCollection(after) || Array.isArray(before) !== Array.isArray(after))
    return false;
  const keys = Object.keys(after);
  return (
    keys.length === Object.keys(before).length &&
    keys.every((key) => key in before && Object.is(before[key], after[key]))
  );
}

/** A plain record or a list. Dates and the like have no entries to compare. */
function isCollection(value: unknown): value is Record<string, unknown> {
  if (typeof value !== "object" || value === null) return false;
  return Array.isArray(value) || Object.getPrototypeOf(value) === Object.prototype;
}
