import { useLatest } from "../../core/support/state/useLatest";
import { type GroupLink, GroupLinkService } from "./GroupLinkService";
import { StoredLinks } from "./groupLinks";
import type { SecurityOption } from "./PermissionBlock";

/** The links and entities of some blocks, as the server has them now. */
export function useGroupLinks({ blocks, query }: Pick<SecurityOption, "blocks" | "query">) {
  return useLatest(async () => {
    const askedAt = performance.now();
    const ls = blocks.map(({ permission }) => permission);
    const { data } = await GroupLinkService.Instance.queryNoUpdate(
      query,
      { ls },
      { fetchPolicy: "no-cache" },
    );
    const answer = data as { linksByType?: GroupLink[] | null };
    return { answer, links: new StoredLinks(answer.linksByType ?? [], askedAt) };
  }, [blocks, query]);
}
