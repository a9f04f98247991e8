import { useEffect, useState } from "react";
import type { GraphWatch } from "../server/GraphClient";
import { useClientOrg } from "../server/useClientOrg";
import { whenReachable } from "../support/timing/whenReachable";

type Read<Data, Entry> = (data: Data) => readonly (Entry | null)[] | null | undefined;

/**
 * A list of the org that is kept up to date while the field is shown: nothing until it has arrived. A load that
 * fails leaves it as it was, so that the field stays usable, and is repeated by itself.
 */
export function useWatchedList<Data, Entry>(
  /** Without it nothing is asked. */
  watch: false | undefined | (() => GraphWatch<Data>),
  read: Read<Data, Entry>,
  onFailure?: () => void,
): Entry[] | undefined {
  const [list, setList] = useState<Entry[]>();
  const [failures, setFailures] = useState(0);
  const org = useClientOrg();
  // biome-ignore lint/correctness/useExhaustiveDependencies: one subscription for each org, and after a failure
  useEffect(() => {
    if (!watch) return;
    let stopWaiting = () => {};
    const subscription = watch().subscribe(
      ({ data }) => setList((data && read(data)?.filter((entry) => entry !== null)) ?? []),
      () => {
        stopWaiting();
        stopWaiting = whenReachable(() => setFailures(failures + 1), failures + 1);
        onFailure?.();
      },
    );
    return () => {
      stopWaiting();
      subscription.unsubscribe();
    };
  }, [org, !watch, failures]);
  return list;
}
