import { knownFirst } from "../../core/server/knownFirst";
import type { WikiPageEntry } from "./WikiPageRecord";
import { WikiPageService } from "./WikiPageService";

/** The pages below a page, or the notebooks, without what was thrown away. */
export const readablePages = (
  showKnown: (pages: WikiPageEntry[]) => void,
  parentId?: string,
): Promise<WikiPageEntry[]> =>
  knownFirst(async (options) => {
    const { data } = await WikiPageService.Instance.getChildren(parentId, options);
    return data && (data.pages ?? []).filter(({ status }) => status !== "trash");
  }, showKnown);
