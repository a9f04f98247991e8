import { AppContext } from "../../core/server/AppContext";
import { ChannelKind } from "../channels/ChannelKind";
import { ChannelService } from "../channels/ChannelService";
import { channelRecords } from "../channels/channelRecords";

/**
 * Makes a group chat, and answers with its id. `earlier` are the chats that there were before a first attempt whose
 * answer got lost: a further one with that name came of it.
 */
export async function createGroup(name: string, earlier?: ReadonlySet<string>): Promise<string> {
  const id = (earlier && (await findCreated(name, earlier))) ?? (await create(name));
  const group = { channelId: id, kind: ChannelKind.Adhoc, name, status: "active", isListed: true };
  channelRecords.learn(channelRecords.now, [group]);
  return id;
}

async function findCreated(name: string, earlier: ReadonlySet<string>): Promise<string | undefined> {
  const { data } = await ChannelService.Instance.listNoCache({});
  const created = data.channels?.entries?.find(
    (channel) =>
      channel.name === name && channel.ownerId === AppContext.userId && !earlier.has(channel.id ?? ""),
  );
  return created?.id ?? undefined;
}

async function create(name: string): Promise<string> {
  const { data } = await ChannelService.Instance.createAdhocChannel(name);
  const id = data.createAdhocChannel?.id;
  if (!id) throw new Error("The new chat has no id");
  return id;
}
