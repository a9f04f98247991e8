import { Log } from "../Log";
import { settings } from "../platform/settings";
import { currentContext } from "../records/currentContext";
import { DeviceStorage } from "./DeviceStorage";
import { deviceRoom } from "./deviceRoom";
import { StorageKeys } from "./StorageKeys";

const pictureKey = "profilePicture";
const isPicture = (key: string) => key.includes(pictureKey);
const isOrg = (key: string) => key.includes(`${StorageKeys.sessionSettings}:`);

/** The door to the web view's local storage. Items belong to the device, or to the org that is open. */
export class LocalStore {
  private static instance?: LocalStore;
  private readonly storage = new DeviceStorage();

  static get Instance(): LocalStore {
    LocalStore.instance ??= new LocalStore();
    return LocalStore.instance;
  }

  static transformKey(key: string, perOrg = false): string {
    return perOrg
      ? `${settings.SERVER_PATH}:${currentContext.orgId ?? ""}-${key}`
      : `${settings.SERVER_PATH}-${key}`;
  }

  setGlobalItem(key: string, value: string): void {
    this.set(LocalStore.transformKey(key), value);
  }

  setOrgItem(key: string, value: string): void {
    this.set(LocalStore.transformKey(key, true), value);
  }

  getGlobalItem(key: string, byDefault = ""): string {
    return this.storage.getItem(LocalStore.transformKey(key)) || byDefault;
  }

  getOrgItem(key: string): string | undefined;
  getOrgItem(key: string, byDefault: string): string;
  getOrgItem(key: string, byDefault?: string): string | undefined {
    return this.storage.getItem(LocalStore.transformKey(key, true)) || byDefault;
  }

  /** The stored text; when there is none, the default is stored and stays from now on. */
  invariantGlobalItem(key: string, byDefault = ""): string {
    const stored = this.getGlobalItem(key);
    if (stored) return stored;
    this.setGlobalItem(key, byDefault);
    return byDefault;
  }

  isSetGlobal(key: string): boolean {
    return this.storage.getItem(LocalStore.transformKey(key)) !== null;
  }

  isSetOrg(key: string): boolean {
    return this.storage.getItem(LocalStore.transformKey(key, true)) !== null;
  }

  setObject(key: string, value: unknown): void {
    this.setGlobalItem(key, JSON.stringify(value));
  }

  /** The default is itself a JSON text. Throws when the stored text is no JSON. */
  // biome-ignore lint/suspicious/noExplicitAny: the caller knows what it stored
  getObject<T = any>(key: string, byDefault = "null"): T | null {
    return JSON.parse(this.getGlobalItem(key, byDefault));
  }

  removeObject(key: string): void {
    this.storage.removeItem(LocalStore.transformKey(key));
  }

  removeOrgObject(key: string): void {
    this.storage.removeItem(LocalStore.transformKey(key, true));
  }

  /** The keys that begin so, of items of the device or of the org that is open. */
  keysFrom(beginning: string, perOrg = false): string[] {
    const prefix = LocalStore.transformKey("", perOrg);
    const found = this.storage.keys().filter((key) => key.startsWith(prefix + beginning));
    return found.map((key) => key.slice(prefix.length));
  }

  /** Removes what is stored under keys that begin so. */
  removeAll(beginning: string): void {
    this.removeKeys(LocalStore.transformKey(beginning));
  }

  /** Sign-out: the next person on this device finds nothing of this one, in any org. */
  clear(): void {
    for (const key of [...StorageKeys.keyList, StorageKeys.wizardComplete]) this.removeObject(key);
    this.removeKeys(`${settings.SERVER_PATH}:`);
    this.removeAll(`${StorageKeys.sessionSettings}:`);
    this.removeAll(`${StorageKeys.unfinished}:`);
    this.removeAll(`${StorageKeys.unsent}:`);
    this.removeAll(`${pictureKey}:`);
  }

  private removeKeys(beginning: string): void {
    for (const key of this.storage.keys()) {
      if (key.startsWith(beginning)) this.storage.removeItem(key);
    }
  }

  /** In a full storage, what can be fetched again makes room: some pictures, then all, then what orgs look like. */
  private set(key: string, value: string) {
    const pictures = () => this.storage.keys(2000).filter(isPicture);
    const orgs = () => this.storage.keys().filter(isOrg);
    let failure = this.store(key, value);
    for (const findSpare of [() => pictures().slice(0, 21), pictures, orgs]) {
      if (!failure) return;
      for (const spare of findSpare()) if (spare !== key) this.storage.removeItem(spare);
      failure = this.store(key, value);
    }
    if (!failure) return;
    Log.error(`Fatal error setting storage ${failure}`);
    if (isPicture(key) || isOrg(key)) this.storage.removeItem(key);
    else deviceRoom.end();
  }

  /** Answers why it couldn't. */
  private store(key: string, value: string): unknown {
    try {
      this.storage.setItem(key, value);
    } catch (failure) {
      return failure;
    }
  }
}
