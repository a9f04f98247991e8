import { useState } from "react";

/**
 * State of a widget's own that starts over whenever the value it came from changes. `read` gets the former state,
 * too, and can keep it.
 */
export function useFollowedState<Source, State>(
  source: Source,
  read: (source: Source, former?: State) => State,
): [State, (state: State) => void] {
  const [held, setHeld] = useState(() => ({ source, state: read(source) }));
  let state = held.state;
  if (!Object.is(held.source, source)) {
    state = read(source, held.state);
    setHeld({ source, state });
  }
  return [state, (next) => setHeld({ source, state: next })];
}
