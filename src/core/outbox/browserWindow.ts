import { newUuid } from "../support/records/ids";

const lockOf = (id: string) => `outbox ${id}`;
const id = newUuid();
/** This window, and the closed ones whose only heir it is. */
const own = new Set([id]);
const awaited = new Set<string>();

/** Locks end with their window, however it ends. Older phones have none, and only one window. */
export const browserWindow = {
  id,

  /** From now on others can tell that this window is open. */
  announce(): void {
    navigator.locks?.request(lockOf(id), () => new Promise(() => {}));
  },

  /** Acts at once for this window, and for one that is closed already. The next heir comes when this window ends, too. */
  whenClosed(window: string, act: () => void): void {
    const inherit = () => {
      own.add(window);
      act();
      return new Promise(() => {});
    };
    if (own.has(window)) act();
    else if (!navigator.locks) void inherit();
    else if (!awaited.has(window)) void navigator.locks.request(lockOf(window), inherit);
    awaited.add(window);
  },
};
