import { Log } from "../support/Log";
import { settings } from "../support/settings";
import type { OutboxItem } from "./OutboxItem";

/** `window` names the browser window that sends the item. */
export type StoredItem = OutboxItem & { readonly window: string };

const table = "items";

function result<T>(request: IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
}

/** Keeps the outbox on the device. Where the browser stores nothing, it lives as long as the page. */
export class OutboxStore {
  private latest: Promise<unknown> = Promise.resolve();

  read(): Promise<StoredItem[]> {
    return this.run("readonly", (items) => items.getAll(), []);
  }

  put(item: StoredItem): void {
    void this.run("readwrite", (items) => items.put(item), undefined);
  }

  delete(id: string): void {
    void this.run("readwrite", (items) => items.delete(id), undefined);
  }

  clear(): void {
    void this.run("readwrite", (items) => items.clear(), undefined);
  }

  /** One after the other. A connection that stays open would be lost whenever the phone puts the page to sleep. */
  private run<T>(
    mode: IDBTransactionMode,
    action: (items: IDBObjectStore) => IDBRequest,
    otherwise: T,
  ): Promise<T> {
    const act = async (): Promise<T> => {
      if (typeof indexedDB === "undefined") return otherwise;
      const opening = indexedDB.open(`${settings.SERVER_PATH}-outbox`, 1);
      opening.onupgradeneeded = () => opening.result.createObjectStore(table, { keyPath: "id" });
      const database = await result(opening);
      try {
        return await result(action(database.transaction(table, mode).objectStore(table)));
      } finally {
        database.close();
      }
    };
    const done = this.latest.then(act).catch((failure) => {
      Log.error(`The outbox is not kept: ${Log.text(failure)}`);
      return otherwise;
    });
    this.latest = done;
    return done;
  }
}
