import { newUuid } from "../support/records/ids";

const lockOf = (id: string) => `outbox ${id}`;
const awaited = new Set<string>();

/** Locks end with their window, however it ends. Older phones have none, and only one window. */
export const browserWindow = {
  id: newUuid(),

  /** From now on others can tell that this window is open. */
  announce(): void {
    navigator.locks?.request(lockOf(browserWindow.id), () => new Promise(() => {}));
  },

  /** Acts at once for a window that is closed already. */
  whenClosed(id: string, act: () => Promise<void>): void {
    if (awaited.has(id)) return;
    awaited.add(id);
    if (navigator.locks) void navigator.locks.request(lockOf(id), act);
    else void act();
  },
};
