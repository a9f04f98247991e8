import { newUuid } from "../support/records/ids";
import { LocalStore } from "../support/storage/LocalStore";
import { StorageKeys } from "../support/storage/StorageKeys";

const id = newUuid();

const claim = () => {
  if (!document.hidden) LocalStore.Instance.setGlobalItem(StorageKeys.latestWindow, id);
};
claim();
window.addEventListener("focus", claim);
document.addEventListener("visibilitychange", claim);
window.addEventListener("pagehide", () => {
  if (latestWindow.isThis) LocalStore.Instance.setGlobalItem(StorageKeys.latestWindow, "");
});

/** Of several windows of the client, the one that the person was in last: what concerns all sounds there only. */
export const latestWindow = {
  get isThis(): boolean {
    return LocalStore.Instance.getGlobalItem(StorageKeys.latestWindow, id) === id;
  },
};
