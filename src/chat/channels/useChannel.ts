import { useEffect } from "react";
import { EventBus } from "../../core/support/EventBus";
import { useBusEvent } from "../../core/support/useBusEvent";
import { useLatest } from "../../core/support/useLatest";
import type { ChannelDisplay } from "./ChannelDisplay";
import { ChannelResolver } from "./ChannelResolver";

const retryDelay = 30_000;

/** The record of a channel; it follows the org's list, and is asked for again while it can't be had. */
export function useChannel(channelId?: string): { channel: ChannelDisplay | undefined; error: unknown } {
  const { data, error, retry } = useLatest(
    () => (channelId ? ChannelResolver.resolve(channelId) : undefined),
    [channelId],
  );

  useEffect(() => {
    if (!error) return;
    const timer = setTimeout(retry, retryDelay);
    return () => clearTimeout(timer);
  }, [error, retry]);

  useBusEvent(EventBus.MsgChannel, () => {
    if (channelId && ChannelResolver.atHand(channelId)) retry();
  });

  return { channel: data, error };
}
