import { createContext, useContext } from "react";
import { useStorePart } from "../../core/support/state/Store";
import type { CellView } from "./CellView";
import { PageState, type PageValues } from "./PageState";

export const PageContext = createContext(new PageState());

/** Around each cell. */
export const CellContext = createContext<CellView | undefined>(undefined);

/**
 * Reads the page's data and shared values: `usePage(({ shared }) => shared.mood)`. The cell is drawn again only when
 * what it reads has changed.
 */
export function usePage<Read>(read: (page: PageValues) => Read): Read {
  const page = useContext(PageContext);
  const cell = useContext(CellContext);
  // A cell can hold a page of its own.
  return useStorePart(cell?.page === page ? cell : page, read);
}
