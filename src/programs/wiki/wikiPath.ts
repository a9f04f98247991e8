import { AppContext } from "../../core/server/AppContext";

/** The address of a page. `opts` is the key of the reader's navigation options, and "~" stands for none. */
export const wikiPath = (id: string | null, opts?: string): string =>
  `/${AppContext.orgId}/wiki/${id}/${opts || "~"}`;
