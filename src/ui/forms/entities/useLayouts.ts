import { LayoutService } from "../../../core/entities/LayoutService";
import type { ResultOf } from "../../../core/server/graphql";
import { useClientOrg } from "../../../core/server/useClientOrg";
import { type Latest, useLatest } from "../../../core/support/useLatest";

type Listed<Document> = NonNullable<NonNullable<ResultOf<Document> extends { layouts: infer L } ? L : never>>;
type Entry<List> = List extends readonly (infer E)[] ? NonNullable<E> : never;

/** A layout of the org; its `document` is there only when it was loaded in full. */
export type LayoutChoice = Entry<Listed<LayoutService["listQuery"]>> &
  Partial<Entry<Listed<LayoutService["itemQuery"]>>>;

/** The layouts that answer a query. */
export function useLayouts(query: string, isFull = false): Latest<readonly LayoutChoice[]> {
  // Each org has layouts of its own.
  const org = useClientOrg();
  return useLatest(async () => {
    const { Instance } = LayoutService;
    const { data } = await (isFull ? Instance.loadLayoutsFull(query) : Instance.loadLayouts(query));
    return (data?.layouts ?? []).filter((layout) => layout !== null);
  }, [query, isFull, org]);
}
