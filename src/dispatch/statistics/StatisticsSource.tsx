import { Children, cloneElement, isValidElement, type ReactNode, useEffect, useState } from "react";
import { useStableCallback } from "../../core/support/useStableCallback";
import { type QueryStatistics, StatisticsModel } from "./StatisticsModel";

/** What the children get: the latest answer, and the query that it belongs to. */
export type StatisticsAnswer = { results?: QueryStatistics; query?: string };

/** Gives its children the answer to a statistics query. They keep the earlier one until the next is there. */
export default function StatisticsSource({
  query,
  onFailure,
  children,
}: {
  query?: string | null;
  onFailure?: () => void;
  children?: ReactNode;
}) {
  const [answer, setAnswer] = useState<StatisticsAnswer>({});
  const fail = useStableCallback(onFailure);

  useEffect(() => {
    if (!query) return;
    let isCurrent = true;
    // Of several changes in a row only the last one is asked.
    const timer = setTimeout(() => {
      StatisticsModel.Instance.runQuery(query).then(
        ({ data }) => isCurrent && setAnswer({ results: data?.queryStatistics ?? undefined, query }),
        () => isCurrent && fail(),
      );
    });
    return () => {
      isCurrent = false;
      clearTimeout(timer);
    };
  }, [query, fail]);

  return Children.map(children, (child) =>
    isValidElement<StatisticsAnswer>(child) ? cloneElement(child, answer) : child,
  );
}
