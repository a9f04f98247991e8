import { AppContext } from "../../core/server/AppContext";
import { Refusal } from "../../core/server/Refusal";
import { useStorePart } from "../../core/support/state/Store";
import { useLatest } from "../../core/support/state/useLatest";
import type { ChannelDisplay } from "./ChannelDisplay";
import { ChannelKind } from "./ChannelKind";
import { ChannelResolver } from "./ChannelResolver";
import { channelRecords } from "./channelRecords";

/** A channel without what each message changes: the open chat would be drawn anew with all of them. */
type LastingChannel = Omit<ChannelDisplay, "message" | "lastWrite" | "unread" | "lastRead">;

type FoundChannel = {
  /** Missing until it was read. */
  channel?: LastingChannel;
  /** The server says that there is none, or that the signed-in person is not in it. */
  isGone?: boolean;
};

function lastingPart(record?: ChannelDisplay): LastingChannel | undefined {
  if (!record) return undefined;
  const { message, lastWrite, unread, lastRead, ...lasting } = record;
  return lasting;
}

/** The record of a channel, asked for where no list has it. */
export function useChannel(channelId = ""): FoundChannel {
  const record = useStorePart(channelRecords, (records) => lastingPart(records.get(channelId)));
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
