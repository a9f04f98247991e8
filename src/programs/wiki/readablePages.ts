import type { WikiPageEntry } from "./WikiPageRecord";
import { WikiPageService } from "./WikiPageService";

/** The pages below a page, or the notebooks, without what was thrown away. */
export async function readablePages(parentId?: string): Promise<WikiPageEntry[]> {
  const { data } = await WikiPageService.Instance.getChildren(parentId);
  return (data.pages ?? []).filter(({ status }) => status !== "trash");
}
