import type { ReactNode } from "react";
import { LayoutService } from "../../../core/entities/LayoutService";
import type { ResultOf } from "../../../core/server/graphql";
import { useClientOrg } from "../../../core/server/useClientOrg";
import { useHandOver } from "../../../core/support/useHandOver";

type Listed<Document> = NonNullable<NonNullable<ResultOf<Document> extends { layouts: infer L } ? L : never>>;
type Entry<List> = List extends readonly (infer E)[] ? NonNullable<E> : never;

/** A layout of the org; its `document` is there only when it was loaded in full. */
export type LayoutChoice = Entry<Listed<LayoutService["listQuery"]>> &
  Partial<Entry<Listed<LayoutService["itemQuery"]>>>;

type LayoutQueryLoaderProps = {
  query?: string;
  full?: boolean;
  /** Keeps only layouts whose classification starts like this. */
  classificationPrefix?: string;
  onData: (layouts: LayoutChoice[]) => void;
  children?: ReactNode;
};

/** Loads the layouts that answer a query, again when the query changes. */
export default function LayoutQueryLoader(props: LayoutQueryLoaderProps) {
  const { query = "all", full = false, classificationPrefix = "", onData, children } = props;
  // Each org has layouts of its own.
  const org = useClientOrg();
  useHandOver(
    () => loadLayouts(query, full),
    [query, full, classificationPrefix, org],
    (layouts) =>
      onData(layouts.filter(({ classification }) => (classification ?? "").startsWith(classificationPrefix))),
  );
  return children;
}

async function loadLayouts(query: string, full: boolean): Promise<LayoutChoice[]> {
  const { Instance } = LayoutService;
  const { data } = await (full ? Instance.loadLayoutsFull(query) : Instance.loadLayouts(query));
  return (data?.layouts ?? []).filter((layout) => layout !== null);
}
