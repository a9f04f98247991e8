import { safeParse } from "../documents/safeParse";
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

type Unsaved = {
  value: string;
  /** What it is to replace. Once another window has stored or removed that, it holds no more. */
  older: string | null;
};

/**
 * The web view's local storage. What that doesn't take stays with the tab until there is room again: people sign in
 * all the same.
 */
export class DeviceStorage {
  private readonly stored = browserStorage("localStorage");
  private readonly tab = browserStorage("sessionStorage");
  private readonly unsaved = new Map<string, Unsaved>();

  constructor() {
    for (const [name, text] of Object.entries(this.tab ?? {})) {
      const unsaved = name.startsWith(unsavedPrefix) && safeParse<Unsaved>(text);
      if (unsaved) this.unsaved.set(name.slice(unsavedPrefix.length), unsaved);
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
    const stored = this.stored?.getItem(key) ?? null;
    const unsaved = this.unsaved.get(key);
    if (unsaved?.older === stored) return unsaved.value;
    this.leaveTab(key);
    return stored;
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
    for (const [key, { value }] of this.unsaved) {
      if (this.getItem(key) !== value) continue;
      try {
        this.store(key, value);
      } catch {
        // It stays with the tab.
      }
    }
  }

  private keepInTab(key: string, value: string): void {
    const unsaved = { value, older: this.stored?.getItem(key) ?? null };
    this.unsaved.set(key, unsaved);
    try {
      this.tab?.setItem(unsavedPrefix + key, JSON.stringify(unsaved));
    } catch {
      // Then it is there until the next reload.
    }
  }

  private leaveTab(key: string): void {
    if (this.unsaved.delete(key)) this.tab?.removeItem(unsavedPrefix + key);
  }
}
