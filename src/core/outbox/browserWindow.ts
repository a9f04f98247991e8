import { newUuid } from "../support/ids";

const lockOf = (id: string) => `outbox ${id}`;

/** Locks end with their window, however it ends. Older phones have none, and only one window. */
export const browserWindow = {
  id: newUuid(),

  /** From now on others can tell that this window is open. */
  announce(): void {
    navigator.locks?.request(lockOf(browserWindow.id), () => new Promise(() => {}));
  },

  async whenClosed(id: string, act: () => Promise<void>): Promise<void> {
    if (navigator.locks) await navigator.locks.request(lockOf(id), act);
    else await act();
  },
};
