import { Visit } from "../../core/server/Visit";
import { channelToDisplay, userFromDirect } from "./ChannelDisplay";
import { ChannelKind } from "./ChannelKind";
import { ChannelService } from "./ChannelService";
import { channelRecords } from "./channelRecords";

async function read(channelId: string, visit: Visit): Promise<boolean> {
  const askedAt = channelRecords.now;
  const { data } = await visit.of(ChannelService.Instance).getChannel(channelId);
  if (!visit.isOpen) throw new Error("Another org has been opened");
  if (!data?.getChannel) return false;
  const isListed = channelRecords.get(channelId)?.isListed ?? false;
  channelRecords.learn(askedAt, [{ ...channelToDisplay(data.getChannel), isListed }]);
  return true;
}

/** Gets the record of a channel that is in no list. */
export const ChannelResolver = {
  async resolve(channelId: string): Promise<void> {
    const visit = Visit.now();
    const isKnown = await read(channelId, visit);
    const { kind, lastWrite } = channelRecords.get(channelId) ?? {};
    // Whoever only looks at an archived chat does not want its person back among the contacts.
    if (isKnown && (kind !== ChannelKind.Direct || lastWrite)) return;
    // An id that the server does not know is taken for that of two people who have not talked yet.
    await visit.of(ChannelService.Instance).createDirectPair(userFromDirect(channelId));
    if (!isKnown && !(await read(channelId, visit))) throw new Error(`No channel ${channelId}`);
    channelRecords.changeEverywhere([channelId], { isListed: true });
  },
};
