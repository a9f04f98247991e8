import { LocalStore } from "../../core/support/LocalStore";

const keyOf = (dispatchId: string) => `comment:${dispatchId}`;

/** A comment that somebody began, kept on the device for its org until it is posted. */
export const commentDraft = {
  read: (dispatchId: string): string => LocalStore.Instance.getOrgItem(keyOf(dispatchId), ""),

  write(dispatchId: string, text: string): void {
    if (text) LocalStore.Instance.setOrgItem(keyOf(dispatchId), text);
    else LocalStore.Instance.removeOrgObject(keyOf(dispatchId));
  },
};
