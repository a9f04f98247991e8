import { useCallback, useEffect, useRef, useState } from "react";
import { getPath } from "../../../core/support/paths";
import type { SubListOption, SubListRow, WatchedRows } from "./SubListOption";

/** The rows of a record, followed while they are shown. A failure leaves those that are there. */
export function useSubList({ query, path }: SubListOption, entityId: string) {
  const [rows, setRows] = useState<SubListRow[]>();
  const [error, setError] = useState<unknown>();
  const watch = useRef<WatchedRows>(undefined);

  const refetch = useCallback(
    async () => watch.current?.refetch().then(() => setError(undefined), setError),
    [],
  );

  useEffect(() => {
    watch.current = query(entityId);
    const subscription = watch.current.subscribe(
      ({ data }) => setRows((getPath(data, path) ?? []) as SubListRow[]),
      setError,
    );
    // The cache may hold an answer from before somebody else's change.
    void refetch();
    return () => subscription.unsubscribe();
  }, [query, path, entityId, refetch]);

  return { rows, error, refetch };
}
