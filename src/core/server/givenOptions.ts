import { nextId } from "../support/ids";
import { LocalStore } from "../support/LocalStore";
import { StorageKeys } from "../support/StorageKeys";
import { Util } from "../support/Util";
import { signedOut } from "./sessionEvents";

/** More screens than somebody goes back to. */
const most = 50;

/** A screen that draws again gets the same record. */
const found = new Map<string, object>();

const stored = (): Record<string, object> =>
  Util.safeParse(LocalStore.Instance.getOrgItem(StorageKeys.givenOptions), {});

/** Options for screens whose addresses have room for a key only. They are stored, so that a reload finds them. */
export const givenOptions = {
  keep(options: object): string {
    const key = `opts${Date.now()}${nextId()}`;
    found.set(key, options);
    const latest = Object.entries({ ...stored(), [key]: options }).slice(-most);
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
