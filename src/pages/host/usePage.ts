import { createContext, useContext, useRef, useSyncExternalStore } from "react";
import { isSame } from "../../core/support/isSame";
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
