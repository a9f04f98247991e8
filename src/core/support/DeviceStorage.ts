/** People can forbid sites to store anything: then even to look for the storage fails. */
function browserStorage(kind: "localStorage" | "sessionStorage"): Storage | undefined {
  try {
    return window[kind];
  } catch {
    return undefined;
  }
}

const unsavedPrefix = "unsaved ";

/** The web view's local storage. What that doesn't take stays with the tab: people sign in all the same. */
export class DeviceStorage {
  private readonly stored = browserStorage("localStorage");
  private readonly tab = browserStorage("sessionStorage");
  private readonly unsaved = new Map<string, string>();

  constructor() {
    for (const [name, value] of Object.entries(this.tab ?? {})) {
      if (name.startsWith(unsavedPrefix)) this.unsaved.set(name.slice(unsavedPrefix.length), value);
    }
  }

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
    this.leaveTab(key);
    this.stored?.removeItem(key);
  }

  /** Throws when the storage is full; the item is here until the tab closes. */
  setItem(key: string, value: string): void {
    let isStored = false;
    try {
      this.stored?.setItem(key, value);
      isStored = this.stored !== undefined;
    } finally {
      if (isStored) this.leaveTab(key);
      else this.keepInTab(key, value);
    }
  }

  private keepInTab(key: string, value: string): void {
    this.unsaved.set(key, value);
    try {
      this.tab?.setItem(unsavedPrefix + key, value);
    } catch {
      // Then it is there until the next reload.
    }
  }

  private leaveTab(key: string): void {
    if (this.unsaved.delete(key)) this.tab?.removeItem(unsavedPrefix + key);
  }
}
