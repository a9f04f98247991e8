/** People can forbid sites to store anything: then even to look for the storage fails. */
function browserStorage(): Storage | undefined {
  try {
    return window.localStorage;
  } catch {
    return undefined;
  }
}

/** The web view's local storage, and for the time of the page also what that doesn't take: people sign in all the same. */
export class DeviceStorage {
  private readonly stored = browserStorage();
  private readonly unsaved = new Map<string, string>();

  /** Of the stored items no more than so many. */
  keys(most = Number.POSITIVE_INFINITY): string[] {
    const count = Math.min(most, this.stored?.length ?? 0);
    const stored = Array.from({ length: count }, (_, index) => this.stored?.key(index) ?? "");
    return [...stored, ...this.unsaved.keys()];
  }

  getItem(key: string): string | null {
    return this.unsaved.get(key) ?? this.stored?.getItem(key) ?? null;
  }

  removeItem(key: string): void {
    this.unsaved.delete(key);
    this.stored?.removeItem(key);
  }

  /** Throws when the storage is full; the item is here until the page closes. */
  setItem(key: string, value: string): void {
    this.unsaved.set(key, value);
    if (!this.stored) return;
    this.stored.setItem(key, value);
    this.unsaved.delete(key);
  }
}
