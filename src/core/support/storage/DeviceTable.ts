import { Log } from "../Log";
import { settings } from "../platform/settings";
import { deviceRoom } from "./deviceRoom";
import { LocalStore } from "./LocalStore";

const table = "items";
/** A device that doesn't answer must not keep people from going on. */
const longestWrite = 5000;

function result<T>(request: IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
}

/** A full device takes a record at first, and gives it up at the end. */
function completed(transaction: IDBTransaction): Promise<void> {
  const end = new Promise<void>((resolve, reject) => {
    transaction.oncomplete = () => resolve();
    transaction.onabort = () => reject(transaction.error);
  });
  // Where the request fails first, nobody waits for the end.
  end.catch(() => {});
  return end;
}

/** Keeps records on the device, files among them. What a browser doesn't store is there until its page closes. */
export class DeviceTable<Row extends { readonly id: string }> {
  private latest: Promise<unknown> = Promise.resolve();
  /** What is written in vain, until a later try. */
  private readonly unstored = new Map<string, Row>();

  constructor(
    private readonly name: string,
    /** The server has all of it, too: nobody misses what isn't stored. */
    private readonly isCopy = false,
    /**
     * Where in the local storage each record stands until the database has it, which takes a moment: a page can end
     * before. For plain data.
     */
    private readonly spareKey?: string,
  ) {}

  /** Resolves once all that was asked for until now is done. */
  get settled(): Promise<unknown> {
    return this.latest;
  }

  /** From then on, all that was put there until now outlives the page. */
  async whenKept(): Promise<void> {
    await Promise.race([this.settled, new Promise((resolve) => setTimeout(resolve, longestWrite))]);
  }

  async read(): Promise<Row[]> {
    const stored = await this.run<Row[]>("readonly", (rows) => rows.getAll(), []);
    const latestLast = [...stored, ...this.spares, ...this.unstored.values()];
    return [...new Map(latestLast.map((row) => [row.id, row])).values()];
  }

  async find(id: string): Promise<Row | undefined> {
    const stored = await this.run<Row | undefined>("readonly", (rows) => rows.get(id), undefined);
    return this.unstored.get(id) ?? stored;
  }

  put(row: Row): void {
    this.unstored.set(row.id, row);
    if (this.spareKey) LocalStore.Instance.setObject(this.spareKey + row.id, row);
    void this.run<IDBValidKey | undefined>("readwrite", (rows) => rows.put(row), undefined).then((key) => {
      if (key !== undefined && this.unstored.get(row.id) === row) this.release(row.id);
    });
  }

  delete(id: string): void {
    this.release(id);
    void this.run("readwrite", (rows) => rows.delete(id), undefined);
  }

  clear(): void {
    this.unstored.clear();
    if (this.spareKey) LocalStore.Instance.removeAll(this.spareKey);
    void this.run("readwrite", (rows) => rows.clear(), undefined);
  }

  /** Also those that other pages left. */
  private get spares(): Row[] {
    const { spareKey } = this;
    const keys = spareKey ? LocalStore.Instance.keysFrom(spareKey) : [];
    return keys.flatMap((key) => LocalStore.Instance.getObject<Row>(key) ?? []);
  }

  private release(id: string): void {
    this.unstored.delete(id);
    if (this.spareKey) LocalStore.Instance.removeObject(this.spareKey + id);
  }

  /** One after the other. A connection that stays open would be lost whenever the phone puts the page to sleep. */
  private run<T>(
    mode: IDBTransactionMode,
    action: (rows: IDBObjectStore) => IDBRequest,
    otherwise: T,
  ): Promise<T> {
    const act = async (): Promise<T> => {
      if (typeof indexedDB === "undefined") return otherwise;
      const opening = indexedDB.open(`${settings.SERVER_PATH}-${this.name}`, 1);
      opening.onupgradeneeded = () => opening.result.createObjectStore(table, { keyPath: "id" });
      const database = await result(opening);
      try {
        const transaction = database.transaction(table, mode);
        const stored = completed(transaction);
        const answer = await result(action(transaction.objectStore(table)));
        await stored;
        return answer;
      } finally {
        database.close();
      }
    };
    const done = this.latest.then(act).catch((failure) => {
      Log.error(`The device keeps no ${this.name}: ${Log.text(failure)}`);
      if (mode === "readwrite" && !this.isCopy) deviceRoom.end();
      return otherwise;
    });
    this.latest = done;
    return done;
  }
}
