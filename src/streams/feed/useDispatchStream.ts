import { type RefObject, useEffect, useLayoutEffect, useState, useSyncExternalStore } from "react";
import { useNavigationType } from "react-router";
import type { StateSnapshot, VirtuosoHandle } from "react-virtuoso";
import { AppContext } from "../../core/server/AppContext";
import { signedOut } from "../../core/server/sessionEvents";
import { DispatchPagedStream } from "./DispatchPagedStream";

type LeftStream = {
  stream: DispatchPagedStream;
  /** Where the reader was when they left. */
  place?: StateSnapshot;
};

/** The streams that were left lately, the latest last. */
const leftStreams = new Map<string, LeftStream>();
/** Each profile that was opened since has one, too. */
const mostKept = 12;

signedOut.listen(() => leftStreams.clear());

function remember(key: string, left: LeftStream): void {
  leftStreams.delete(key);
  leftStreams.set(key, left);
  if (leftStreams.size > mostKept) leftStreams.delete([...leftStreams.keys()][0]!);
}

/** The dispatches of a query while the component is on the screen. Who goes back finds the list where it was. */
export function useDispatchStream(query: string, list: RefObject<VirtuosoHandle | null>, withUnsent = false) {
  const isBack = useNavigationType() === "POP";
  const key = `${AppContext.orgId} ${withUnsent} ${query}`;
  const [{ stream, place }] = useState<LeftStream>(
    () => (isBack && leftStreams.get(key)) || { stream: new DispatchPagedStream(query, withUnsent) },
  );

  useEffect(() => {
    stream.setAtTop(!place?.scrollTop);
    stream.open();
    return () => stream.close();
  }, [stream, place]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the list is asked when it is about to go
  useLayoutEffect(
    () => () =>
      list.current?.getState((left) => {
        // Who was at the top begins there again, whatever came in the meantime.
        remember(key, { stream, place: left.scrollTop > 0 ? left : undefined });
      }),
    [],
  );

  return { state: useSyncExternalStore(stream.listen, () => stream.state), stream, place };
}
