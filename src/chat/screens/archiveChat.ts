import { notices } from "../../ui/notices/notices";
import { userFromDirect } from "../channels/ChannelDisplay";
import { changeContacts } from "../members/changeContacts";

/** Takes the other person of a direct channel off the contacts, and leaves the chat then. */
export async function archiveChat(channelId: string, leave: () => void): Promise<void> {
  try {
    await changeContacts([], [userFromDirect(channelId)]);
    leave();
  } catch (failure) {
    notices.fail(failure, { id: "chat.archive-failed", defaultMessage: "The chat could not be archived" });
  }
}
