/** A chat channel as lists show it. */
export type ChannelRow = { channelId: string; name?: string; lastMessage?: string; lastWrite?: string };

const lastWritten = ({ lastWrite }: ChannelRow) =>
  lastWrite ? Math.floor(new Date(lastWrite).getTime() / 1000) : 0;

/** The channels whose name holds the text, newest first; a channel without a name is always among them. */
export function findChannels(channels: readonly ChannelRow[], filter: string): ChannelRow[] {
  const wanted = filter.toLowerCase();
  return channels
    .filter(({ name }) => !name || name.toLowerCase().includes(wanted))
    .sort((a, b) => lastWritten(a) - lastWritten(b))
    .reverse();
}
