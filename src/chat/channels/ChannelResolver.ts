import { AppContext } from "../../core/server/AppContext";
import { type ChannelDisplay, channelToDisplay } from "./ChannelDisplay";
import { ChannelKind } from "./ChannelKind";
import { ChannelListService } from "./ChannelListService";
import { ChannelNameRegistry } from "./ChannelNameRegistry";
import { ChannelService } from "./ChannelService";

async function readChannel(channelId: string): Promise<ChannelDisplay | undefined> {
  const { data } = await ChannelService.Instance.getChannel(channelId);
  return data?.getChannel ? channelToDisplay(data.getChannel) : undefined;
}

/** An id that the server does not know is taken for that of two people who have not talked yet. */
async function readFromServer(channelId: string): Promise<ChannelDisplay> {
  const peer = ChannelListService.userFromDirect(channelId);
  const known = await readChannel(channelId);
  if (known) {
    if (known.kind !== ChannelKind.Direct) return known;
    // The peer may have left the contacts; writing to them does not wait for it.
    ChannelService.Instance.createDirectPair(peer).catch(() => {});
    return { ...known, userId: peer };
  }
  await ChannelService.Instance.createDirectPair(peer);
  const created = await readChannel(channelId);
  if (!created) throw new Error(`No channel ${channelId}`);
  return { ...created, userId: peer };
}

/** Finds the record of a channel: in the org's list, or else on the server. */
export const ChannelResolver = {
  async resolve(channelId: string): Promise<ChannelDisplay> {
    const channel = ChannelResolver.atHand(channelId) ?? (await readFromServer(channelId));
    // Whom a message notifies depends on the kind, and the list may not have this channel.
    ChannelNameRegistry.registerName(channelId, channel.name, channel.kind);
    return channel;
  },

  atHand(channelId: string): ChannelDisplay | undefined {
    if (channelId === ChannelKind.Inbox) return { channelId, kind: ChannelKind.Inbox };
    if (channelId === AppContext.selfChannel) return { channelId, kind: ChannelKind.Self };
    return ChannelListService.Instance.findChannel(channelId);
  },
};
