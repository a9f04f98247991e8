import { Visit } from "../../core/server/Visit";
import { EventBus } from "../../core/support/events/EventBus";

/** Opens the channel that a template provides for a user, and goes there. */
export async function openManagedChannel(templateId: string, userId: string): Promise<void> {
  const visit = Visit.now();
  const { ManagedChannelService } = await import("../../chat/channels/ManagedChannelService");
  const { data } = await visit.of(ManagedChannelService.Instance).connectUser(templateId, userId);
  const channelId = data?.initiateManagedChannel?.id;
  if (!channelId) throw new Error("The new channel has no id");
  if (visit.isOpen) EventBus.sendImmediately(EventBus.SystemNavigate, `/${visit.org}/chat/${channelId}`);
}
