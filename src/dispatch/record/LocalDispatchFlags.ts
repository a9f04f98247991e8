import { signedOut } from "../../core/server/sessionEvents";
import { AppEvent } from "../../core/support/events/AppEvent";

const deleted = new Set<string>();
let changes = 0;
const changed = new AppEvent("deletedDispatches");

function mark(id: string | null | undefined, isDeleted: boolean): void {
  changes += 1;
  if (id && isDeleted) deleted.add(id);
  else if (id) deleted.delete(id);
  changed.send();
}

/** Dispatches deleted on this device. Lists leave them out before the server has confirmed, and after. */
export const LocalDispatchFlags = {
  listen: (listener: () => void): (() => void) => changed.listen(listener),

  /** Another number after each change. */
  get changes(): number {
    return changes;
  },

  deleteDispatch: (id?: string | null): void => mark(id, true),

  /** The server kept the dispatch after all. */
  restoreDispatch: (id?: string | null): void => mark(id, false),

  isDeleted: (id?: string | null): boolean => Boolean(id) && deleted.has(id!),

  skipDeleted: <Entry extends { id?: string | null }>(entries: readonly Entry[]): Entry[] =>
    entries.filter(({ id }) => !LocalDispatchFlags.isDeleted(id)),

  clear: (): void => deleted.clear(),
};

signedOut.listen(LocalDispatchFlags.clear);
