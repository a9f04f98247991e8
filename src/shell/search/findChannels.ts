import type { ChannelDisplay } from "../../chat/channels/ChannelDisplay";

type Listed = Pick<ChannelDisplay, "name" | "lastWrite">;

const lastWritten = ({ lastWrite }: Listed) =>
  lastWrite ? Math.floor(new Date(lastWrite).getTime() / 1000) : 0;

/** The channels whose name holds the text, newest first; a channel without a name is always among them. */
export function findChannels<Channel extends Listed>(
  channels: readonly Channel[],
  filter: string,
): Channel[] {
  const wanted = filter.toLowerCase();
  return channels
    .filter(({ name }) => !name || name.toLowerCase().includes(wanted))
    .sort((a, b) => lastWritten(a) - lastWritten(b))
    .reverse();
}
