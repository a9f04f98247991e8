import { safeParse } from "../support/documents/safeParse";
import { nextId } from "../support/records/ids";
import { LocalStore } from "../support/storage/LocalStore";
import { StorageKeys } from "../support/storage/StorageKeys";
import { signedOut } from "./sessionEvents";

/** More screens than somebody goes back to. */
const most = 50;

/** In letters. What is longer lives as long as the page: drafts need the device's storage more. */
const longest = 10_000;

/** A screen that draws again gets the same record. */
const found = new Map<string, object>();

const stored = (): Record<string, object> =>
  safeParse(LocalStore.Instance.getOrgItem(StorageKeys.givenOptions), {});

/** Options for screens whose addresses have room for a key only. They are stored, so that a reload finds them. */
export const givenOptions = {
  /** Equal options get the same key: what is opened again and again pushes nothing else out. */
  keep(options: object): string {
    const text = JSON.stringify(options);
    const entries = Object.entries(stored());
    const equal = entries.find(([, earlier]) => JSON.stringify(earlier) === text);
    const key = equal?.[0] ?? `opts${Date.now()}${nextId()}`;
    found.set(key, options);
    if (text.length > longest) return key;
    const latest = [...entries.filter((entry) => entry !== equal), [key, options]].slice(-most);
    LocalStore.Instance.setOrgItem(StorageKeys.givenOptions, JSON.stringify(Object.fromEntries(latest)));
    return key;
  },

  find(key: string): object | undefined {
    const options = found.get(key) ?? stored()[key];
    if (options) found.set(key, options);
    return options;
  },
};

signedOut.listen(() => found.clear());
