import { signedOut } from "../../core/server/sessionEvents";

const deleted = new Set<string>();
let changes = 0;

/** Dispatches deleted on this device. Lists leave them out before the server has confirmed, and after. */
export const LocalDispatchFlags = {
  /** Another number after each change. */
  get changes(): number {
    return changes;
  },

  deleteDispatch(id?: string | null): void {
    changes += 1;
    if (id) deleted.add(id);
  },

  /** The server kept the dispatch after all. */
  restoreDispatch(id?: string | null): void {
    changes += 1;
    if (id) deleted.delete(id);
  },

  isDeleted: (id?: string | null): boolean => Boolean(id) && deleted.has(id!),

  skipDeleted: <Entry extends { id?: string | null }>(entries: readonly Entry[]): Entry[] =>
    entries.filter(({ id }) => !LocalDispatchFlags.isDeleted(id)),

  clear: (): void => deleted.clear(),
};

signedOut.listen(LocalDispatchFlags.clear);
