import { type ReactNode, useEffect } from "react";
import type { ResultOf } from "../../../core/server/graphql";
import { useStableCallback } from "../useStableCallback";
import { LayoutChoices } from "./orgEntities";
import { useClientOrg } from "./useClientOrg";

type Listed<Document> = NonNullable<NonNullable<ResultOf<Document> extends { layouts: infer L } ? L : never>>;
type Entry<List> = List extends readonly (infer E)[] ? NonNullable<E> : never;

/** A layout of the org; its `document` is there only when it was loaded in full. */
export type LayoutChoice = Entry<Listed<LayoutChoices["listQuery"]>> &
  Partial<Entry<Listed<LayoutChoices["itemQuery"]>>>;

export type LayoutQueryLoaderProps = {
  query?: string;
  full?: boolean;
  /** Keeps only layouts whose classification starts like this. */
  classificationPrefix?: string;
  onData: (layouts: LayoutChoice[]) => void;
  children?: ReactNode;
};

/** Loads the layouts that answer a query, again when the query changes. */
export default function LayoutQueryLoader(props: LayoutQueryLoaderProps) {
  const { query = "all", full = false, classificationPrefix = "", children } = props;
  const onData = useStableCallback(props.onData);
  const org = useClientOrg();

  // biome-ignore lint/correctness/useExhaustiveDependencies: each org has layouts of its own
  useEffect(() => {
    let isCurrent = true;
    const { Instance } = LayoutChoices;
    const reply: Promise<{ data?: { layouts: readonly (LayoutChoice | null)[] | null } | null }> = full
      ? Instance.loadLayoutsFull(query)
      : Instance.loadLayouts(query);
    reply.then(
      ({ data }) => {
        if (!isCurrent) return;
        const layouts = (data?.layouts ?? []).filter((layout) => layout !== null);
        onData(layouts.filter((layout) => (layout.classification ?? "").startsWith(classificationPrefix)));
      },
      () => {},
    );
    return () => {
      isCurrent = false;
    };
  }, [query, full, classificationPrefix, onData, org]);

  return children;
}
