import { currentContext } from "../../core/support/currentContext";
import { LocalStore } from "../../core/support/LocalStore";

const keyOf = (channelId: string) => `channelBuffer:${channelId}`;

/** What somebody began to write in a channel, until they send it or sign out. */
export const drafts = {
  read: (channelId: string): string => LocalStore.Instance.getOrgItem(keyOf(channelId), ""),

  keep(channelId: string, text: string): void {
    // The composer leaves the screen after a sign-out, when nothing of the person may be stored any more.
    if (!currentContext.userId) return;
    if (text) LocalStore.Instance.setOrgItem(keyOf(channelId), text);
    else LocalStore.Instance.removeOrgObject(keyOf(channelId));
  },
};
