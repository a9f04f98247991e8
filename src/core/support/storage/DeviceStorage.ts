import { deviceRoom } from "./deviceRoom";

/** People can forbid sites to store anything: then even to look for the storage fails. */
function browserStorage(kind: "localStorage" | "sessionStorage"): Storage | undefined {
  try {
    return window[kind];
  } catch {
    return undefined;
  }
}

const unsavedPrefix = "unsaved ";

/**
 * The web view's local storage. What that doesn't take stays with the tab until there is room again: people sign in
 * all the same.
 */
export class DeviceStorage {
  private readonly stored = browserStorage("localStorage");
  private readonly tab = browserStorage("sessionStorage");
  /** Each with what it is to replace. */
  private readonly unsaved = new Map<string, { value: string; older: string | null }>();

  constructor() {
    for (const [name, value] of Object.entries(this.tab ?? {})) {
      if (name.startsWith(unsavedPrefix)) {
        this.unsaved.set(name.slice(unsavedPrefix.length), { value, older: null });
      }
    }
    this.saveRest();
    if (this.unsaved.size > 0) deviceRoom.end();
  }

  /** Of the stored items no more than so many. */
  keys(most = Number.POSITIVE_INFINITY): string[] {
    const count = Math.min(most, this.stored?.length ?? 0);
    const stored = Array.from({ length: count }, (_, index) => this.stored?.key(index) ?? "");
    return [...new Set([...stored, ...this.unsaved.keys()])];
  }

  getItem(key: string): string | null {
    return this.unsaved.get(key)?.value ?? this.stored?.getItem(key) ?? null;
  }

  removeItem(key: string): void {
    this.leaveTab(key);
    this.stored?.removeItem(key);
  }

  /** Throws when the storage is full. */
  setItem(key: string, value: string): void {
    try {
      this.store(key, value);
    } catch (failure) {
      this.keepInTab(key, value);
      throw failure;
    }
    this.saveRest();
  }

  private store(key: string, value: string): void {
    if (!this.stored) throw new Error("The browser stores nothing");
    this.stored.setItem(key, value);
    this.leaveTab(key);
  }

  /** There may be room by now. What another window has stored meanwhile is not this one's to replace. */
  private saveRest(): void {
    for (const [key, { value, older }] of this.unsaved) {
      if (this.stored?.getItem(key) !== older) continue;
      try {
        this.store(key, value);
      } catch {
        // It stays with the tab.
      }
    }
  }

  private keepInTab(key: string, value: string): void {
    this.unsaved.set(key, { value, older: this.stored?.getItem(key) ?? null });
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
