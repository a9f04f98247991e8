import { useEffect, useState, useSyncExternalStore } from "react";
import type { StateSnapshot } from "react-virtuoso";
import { usePlaceHere } from "../../ui/layout/usePlaceHere";
import { DispatchPagedStream } from "./DispatchPagedStream";

type LeftStream = {
  stream: DispatchPagedStream;
  /** Where the reader was when they left. */
  place?: StateSnapshot;
};

/** The dispatches of a query while the component is on the screen. Who goes back finds the list where it was. */
export function useDispatchStream(query: string, withUnsent = false) {
  const here = usePlaceHere<LeftStream>(`stream ${withUnsent} ${query}`);
  const [{ stream, place }] = useState<LeftStream>(
    () => here.found ?? { stream: new DispatchPagedStream(query, withUnsent) },
  );

  useEffect(() => {
    stream.setAtTop(!place?.scrollTop);
    stream.open();
    return () => stream.close();
  }, [stream, place]);

  return {
    state: useSyncExternalStore(stream.listen, () => stream.state),
    stream,
    place,
    leave: (left?: StateSnapshot) => here.leave({ stream, place: left }),
  };
}
