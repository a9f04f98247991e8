import { useEffect, useState } from "react";
import type { Latest } from "../support/state/useLatest";
import { useStableCallback } from "../support/state/useStableCallback";
import { changesListed } from "./adminChanges";

/** Has a list read once more when every server lists what was changed lately in one of these query fields. */
export function useChangesListed(
  fields: readonly string[],
  { loading, retry }: Pick<Latest<unknown>, "loading" | "retry">,
): void {
  const [isDue, setDue] = useState(false);
  const hear = useStableCallback((changed: readonly string[]) => {
    if (fields.some((field) => changed.includes(field))) setDue(true);
  });
  useEffect(() => changesListed.listen(hear), [hear]);
  useEffect(() => {
    // Whoever waits for a long list would otherwise wait twice.
    if (!isDue || loading) return;
    setDue(false);
    retry();
  }, [isDue, loading, retry]);
}
