import { notices } from "../../ui/components/notices";
import { userFromDirect } from "../channels/ChannelDisplay";
import { ChannelSettingsService } from "../channels/ChannelSettingsService";
import { UnreadCounter } from "../unread/UnreadCounter";

/** Takes the other person of a direct channel off the contacts, and leaves the chat then. */
export async function archiveChat(channelId: string, leave: () => void): Promise<void> {
  try {
    // A message that waits to be read would bring them back.
    await UnreadCounter.Instance.updateReadStatus(channelId);
    await ChannelSettingsService.Instance.modifyList([], [userFromDirect(channelId)]);
    leave();
  } catch {
    notices.show({ id: "chat.archive-failed", defaultMessage: "The chat could not be archived" });
  }
}
