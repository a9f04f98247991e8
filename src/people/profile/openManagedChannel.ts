import { AppContext } from "../../core/server/AppContext";
import { EventBus } from "../../core/support/events/EventBus";

/** Opens the channel that a template provides for a user, and goes there. */
export async function openManagedChannel(templateId: string, userId: string): Promise<void> {
  const { ManagedChannelService } = await import("../../chat/channels/ManagedChannelService");
  const { data } = await ManagedChannelService.Instance.connectUser(templateId, userId);
  const channelId = data?.initiateManagedChannel?.id;
  if (!channelId) throw new Error("The new channel has no id");
  EventBus.send(EventBus.SystemNavigate, `/${AppContext.orgId}/chat/${channelId}`);
}
