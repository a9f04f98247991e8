import { useRef, useSyncExternalStore } from "react";
import { sameEntries } from "../documents/sameEntries";
import { Listeners } from "../events/Listeners";

/** A state that others follow. Each change makes a new one, so that two can be compared. */
export class Store<State> extends Listeners {
  constructor(private current: State) {
    super();
  }

  get state(): State {
    return this.current;
  }

  set(state: State): void {
    this.current = state;
    this.tell();
  }

  merge(changes: Partial<State>): void {
    this.set({ ...this.current, ...changes });
  }
}

/** The state, drawn again whenever it changes. */
export function useStore<State>(store: Store<State>): State {
  return useSyncExternalStore(store.listen, () => store.state);
}

/**
 * What `read` takes of the state, drawn again only when that has changed. It may make a new list or record of what it
 * takes; the entries are compared.
 */
export function useStorePart<State, Part>(store: Store<State>, read: (state: State) => Part): Part {
  const latest = useRef<{ part: Part }>(undefined);
  return useSyncExternalStore(store.listen, () => {
    const part = read(store.state);
    if (!latest.current || !sameEntries(latest.current.part, part)) latest.current = { part };
    return latest.current.part;
  });
}
