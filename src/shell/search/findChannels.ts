import type { ChannelDisplay } from "../../chat/channels/ChannelDisplay";
import { hasName } from "../../chat/channels/hasName";

const lastWritten = ({ lastWrite }: ChannelDisplay) => (lastWrite ? Date.parse(lastWrite) : 0);

/** The channels whose name holds the text, newest first; a channel without a name is always among them. */
export function findChannels(channels: readonly ChannelDisplay[], filter: string): ChannelDisplay[] {
  return channels
    .filter((channel) => hasName(channel, filter))
    .sort((a, b) => lastWritten(a) - lastWritten(b))
    .reverse();
}
