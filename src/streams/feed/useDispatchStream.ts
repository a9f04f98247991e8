import { useEffect, useState, useSyncExternalStore } from "react";
import { DispatchPagedStream, type StreamState } from "./DispatchPagedStream";

/** The dispatches of a query while the component is on the screen. */
export function useDispatchStream(query: string): [StreamState, DispatchPagedStream] {
  const [stream] = useState(() => new DispatchPagedStream(query));
  useEffect(() => {
    stream.open();
    return () => stream.close();
  }, [stream]);
  return [useSyncExternalStore(stream.listen, () => stream.state), stream];
}
