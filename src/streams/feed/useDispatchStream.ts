import { useEffect, useState, useSyncExternalStore } from "react";
import type { StateSnapshot } from "react-virtuoso";
import { placeBefore } from "../../ui/layout/thrownPage";
import { usePlaceHere } from "../../ui/layout/usePlaceHere";
import { DispatchPagedStream } from "./DispatchPagedStream";

type LeftStream = {
  stream: DispatchPagedStream;
  /** Where the reader was when they left. */
  place?: StateSnapshot;
  /** Where they were before the page was thrown away. */
  top?: TopCard;
};

/** The card at which a list of so many stood, and how far it was out of sight already. */
export type TopCard = { id: string; offset: number; of: number };

/** The dispatches of a query while the component is on the screen. Who goes back finds the list where it was. */
export function useDispatchStream(query: string, withUnsent = false) {
  const here = usePlaceHere<LeftStream>(`stream ${withUnsent} ${query}`);
  const [{ stream, place, top }] = useState<LeftStream>(() => {
    if (here.found) return here.found;
    const top = placeBefore<TopCard>(query);
    return { stream: new DispatchPagedStream(query, withUnsent, top?.of), top };
  });

  useEffect(() => {
    stream.setAtTop(!place?.scrollTop && !top);
    stream.open();
    return () => stream.close();
  }, [stream, place, top]);

  return {
    state: useSyncExternalStore(stream.listen, () => stream.state),
    stream,
    place,
    top,
    leave: (left?: StateSnapshot) => here.leave({ stream, place: left }),
  };
}
