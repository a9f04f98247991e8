import { AppContext } from "../../core/server/AppContext";
import { useStore } from "../../core/support/Store";
import { useLatest } from "../../core/support/useLatest";
import type { ChannelDisplay } from "./ChannelDisplay";
import { ChannelKind } from "./ChannelKind";
import { ChannelResolver } from "./ChannelResolver";
import { channelRecords } from "./channelRecords";

/** The record of a channel, asked for where no list has it; missing until it was read. */
export function useChannel(channelId = ""): ChannelDisplay | undefined {
  const record = useStore(channelRecords).get(channelId);
  const kind =
    channelId === ChannelKind.Inbox
      ? ChannelKind.Inbox
      : channelId === AppContext.selfChannel && ChannelKind.Self;
  const isRead = record?.isListed !== undefined;
  useLatest(
    () => (channelId && !kind && !isRead ? ChannelResolver.resolve(channelId) : undefined),
    [channelId],
  );
  if (kind) return { channelId, kind };
  return isRead ? record : undefined;
}
