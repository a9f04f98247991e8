import { AppContext } from "../../core/server/AppContext";
import { useStore } from "../../core/support/Store";
import { useLatest } from "../../core/support/useLatest";
import type { ChannelDisplay } from "./ChannelDisplay";
import { ChannelKind } from "./ChannelKind";
import { ChannelResolver } from "./ChannelResolver";
import { channelRecords } from "./channelRecords";

/** The record of a channel, asked for where no list has it. */
export function useChannel(channelId = ""): ChannelDisplay | undefined {
  const record = useStore(channelRecords).get(channelId);
  const kind =
    channelId === ChannelKind.Inbox
      ? ChannelKind.Inbox
      : channelId === AppContext.selfChannel && ChannelKind.Self;
  const isMissing = channelId && !kind && record?.isListed === undefined;
  useLatest(() => (isMissing ? ChannelResolver.resolve(channelId) : undefined), [channelId]);
  return kind ? { channelId, kind } : record;
}
