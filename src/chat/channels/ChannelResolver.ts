import { channelToDisplay, userFromDirect } from "./ChannelDisplay";
import { ChannelKind } from "./ChannelKind";
import { ChannelService } from "./ChannelService";
import { channelRecords } from "./channelRecords";

async function read(channelId: string): Promise<boolean> {
  const askedAt = channelRecords.now;
  const { data } = await ChannelService.Instance.getChannel(channelId);
  if (!data?.getChannel) return false;
  const isListed = channelRecords.get(channelId)?.isListed ?? false;
  channelRecords.learn(askedAt, [{ ...channelToDisplay(data.getChannel), isListed }]);
  return true;
}

/** Gets the record of a channel that is in no list. */
export const ChannelResolver = {
  async resolve(channelId: string): Promise<void> {
    const isKnown = await read(channelId);
    const { kind, lastWrite } = channelRecords.get(channelId) ?? {};
    // Whoever only looks at an archived chat does not want its person back among the contacts.
    if (isKnown && (kind !== ChannelKind.Direct || lastWrite)) return;
    // An id that the server does not know is taken for that of two people who have not talked yet.
    await ChannelService.Instance.createDirectPair(userFromDirect(channelId));
    if (!isKnown && !(await read(channelId))) throw new Error(`No channel ${channelId}`);
    channelRecords.changeEverywhere([channelId], { isListed: true });
  },
};
