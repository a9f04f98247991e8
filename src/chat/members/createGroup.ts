import { addOnce, isAsSent } from "../../core/saving/addOnce";
import { Visit } from "../../core/server/Visit";
import { ChannelKind } from "../channels/ChannelKind";
import { ChannelService } from "../channels/ChannelService";
import { channelRecords } from "../channels/channelRecords";

/** Makes a group chat, and answers with its id, where the server tells it. */
export async function createGroup(name: string): Promise<string | undefined> {
  const visit = Visit.now();
  const service = visit.of(ChannelService.Instance);
  const id = await addOnce({
    what: [service.org, name],
    async alike() {
      const { data } = await service.listNoCache({});
      const channels = data.channels?.entries ?? [];
      return channels
        .filter((channel) => isAsSent(channel, { name, ownerId: visit.person }))
        .map((channel) => channel.id);
    },
    send: () => service.createAdhocChannel(name),
  });
  if (!id || !visit.isOpen) return id;
  const group = { channelId: id, kind: ChannelKind.Adhoc, name, status: "active", isListed: true };
  channelRecords.learn(channelRecords.now, [group]);
  return id;
}
