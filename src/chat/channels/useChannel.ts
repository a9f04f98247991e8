import { useSyncExternalStore } from "react";
import { AppContext } from "../../core/server/AppContext";
import { Refusal } from "../../core/server/Refusal";
import { useLatest } from "../../core/support/useLatest";
import type { ChannelDisplay } from "./ChannelDisplay";
import { ChannelKind } from "./ChannelKind";
import { ChannelResolver } from "./ChannelResolver";
import { channelRecords } from "./channelRecords";

type FoundChannel = {
  /** Missing until it was read. */
  channel?: ChannelDisplay;
  /** The server says that there is none, or that the signed-in person is not in it. */
  isGone?: boolean;
};

/** The record of a channel, asked for where no list has it. */
export function useChannel(channelId = ""): FoundChannel {
  const record = useSyncExternalStore(channelRecords.listen, () => channelRecords.get(channelId));
  const kind =
    channelId === ChannelKind.Inbox
      ? ChannelKind.Inbox
      : channelId === AppContext.selfChannel && ChannelKind.Self;
  const isRead = record?.isListed !== undefined;
  const { error } = useLatest(
    () => (channelId && !kind && !isRead ? ChannelResolver.resolve(channelId) : undefined),
    [channelId, isRead],
  );
  if (kind) return { channel: { channelId, kind } };
  return isRead ? { channel: record } : { isGone: error instanceof Refusal };
}
