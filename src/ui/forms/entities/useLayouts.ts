import { LayoutService } from "../../../core/entities/LayoutService";
import type { ResultOf } from "../../../core/server/graphql";
import { useClientOrg } from "../../../core/server/useClientOrg";
import { type Latest, useLatest } from "../../../core/support/state/useLatest";

type Listed<Document> = NonNullable<NonNullable<ResultOf<Document> extends { layouts: infer L } ? L : never>>;
type Entry<List> = List extends readonly (infer E)[] ? NonNullable<E> : never;

/** A layout of the org; its `document` is there only when it was loaded in full. */
export type LayoutChoice = Entry<Listed<LayoutService["listQuery"]>> &
  Partial<Entry<Listed<LayoutService["itemQuery"]>>>;

export type LayoutQuery = {
  query?: string;
  /** With the documents. */
  full?: boolean;
  /** Keeps only the layouts whose classification begins like this. */
  classificationPrefix?: string;
};

/** What is built as an "exercise" is found by "exercise-", however it is classified. */
export const isClassified = ({ classification, builder }: LayoutChoice, prefix: string): boolean =>
  [classification ?? "", `${builder}-`].some((name) => name.startsWith(prefix));

/** The layouts that answer a query. */
export function useLayouts(question: LayoutQuery): Latest<readonly LayoutChoice[]> {
  const { query = "all", full, classificationPrefix = "" } = question;
  // Each org has layouts of its own.
  const org = useClientOrg();
  return useLatest(async () => {
    const { Instance } = LayoutService;
    const { data } = await (full ? Instance.loadLayoutsFull(query) : Instance.loadLayouts(query));
    const layouts = (data?.layouts ?? []).filter((layout) => layout !== null);
    return layouts.filter((layout) => isClassified(layout, classificationPrefix));
  }, [query, full, classificationPrefix, org]);
}
