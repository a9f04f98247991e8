import { searchFor } from "../../core/support/texts/texts";
import type { ChannelDisplay } from "./ChannelDisplay";
import { ChannelKindView } from "./ChannelKindView";

/** Whether the text is part of the name that the channel shows; one whose name is not known yet may have it. */
export function hasName(channel: ChannelDisplay, text: string): boolean {
  const name = ChannelKindView.nameStrFromKind({ ...channel, id: channel.userId });
  return !name || searchFor(text)(name);
}
