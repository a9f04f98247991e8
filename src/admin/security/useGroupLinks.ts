import { useLatest } from "../../core/support/state/useLatest";
import { notices } from "../../ui/notices/notices";
import { type GroupLink, GroupLinkService } from "./GroupLinkService";
import { GroupLinks } from "./GroupLinks";
import type { SecurityOption } from "./PermissionBlock";

const tellRefused = (failure: unknown) =>
  notices.fail(failure, {
    id: "admin.security.refused",
    defaultMessage: "A permission could not be changed. Please try again.",
  });

/** The links and entities of some blocks, as the server has them now. */
export function useGroupLinks({ blocks, query }: Pick<SecurityOption, "blocks" | "query">) {
  return useLatest(async () => {
    const ls = blocks.map(({ permission }) => permission);
    const { data } = await GroupLinkService.Instance.queryNoUpdate(
      query,
      { ls },
      { fetchPolicy: "no-cache" },
    );
    const answer = data as { linksByType?: GroupLink[] | null };
    return { answer, links: new GroupLinks(answer.linksByType ?? [], tellRefused) };
  }, [blocks, query]);
}
