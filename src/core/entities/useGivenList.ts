import { type ReactNode, useEffect } from "react";
import { useStableCallback } from "../support/state/useStableCallback";

export type ListWatcherProps<Entry> = {
  /** Only the org's admins may ask for all of its records. */
  admin?: boolean;
  onResult: (list: Entry[]) => void;
  children?: ReactNode;
};

/** Hands a list over once it is known, and again whenever it changes. */
export function useGivenList<Entry>(
  list: Entry[] | undefined,
  onResult: ((list: Entry[]) => void) | undefined,
): void {
  const handOver = useStableCallback(onResult);
  useEffect(() => {
    if (list) handOver(list);
  }, [list, handOver]);
}
