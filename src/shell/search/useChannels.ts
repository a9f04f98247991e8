import { useEffect, useState } from "react";
import type { ChannelDisplay } from "../../chat/channels/ChannelDisplay";
import { ChannelListService } from "../../chat/channels/ChannelListService";
import { EventBus } from "../../core/support/EventBus";

/** The org's chat channels, as its list of chats has them. */
export function useChannels(): readonly ChannelDisplay[] {
  const [channels, setChannels] = useState(() => ChannelListService.Instance.combinedList);
  useEffect(() => {
    const read = () => setChannels(ChannelListService.Instance.combinedList);
    const listeners = [
      ChannelListService.subscribe(EventBus.ChannelDirect, read),
      ChannelListService.subscribe(EventBus.ChannelGroup, read),
    ];
    return () => listeners.forEach(ChannelListService.unsubscribe);
  }, []);
  return channels;
}
