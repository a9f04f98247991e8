import { useSyncExternalStore } from "react";
import { Listeners } from "./Listeners";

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
