import { createContext, useContext } from "react";
import { useStorePart } from "../../core/support/state/Store";
import { PageState, type PageValues } from "./PageState";

export const PageContext = createContext(new PageState());

/**
 * Reads the page's data and shared values: `usePage(({ shared }) => shared.mood)`. The cell is drawn again only when
 * what it reads has changed.
 */
export const usePage = <Read>(read: (page: PageValues) => Read): Read =>
  useStorePart(useContext(PageContext), read);
