import { OutboxFiles } from "../../core/outbox/OutboxFiles";
import type { OutboxItem } from "../../core/outbox/OutboxItem";
import { OutboxRefusal } from "../../core/outbox/OutboxRefusal";
import { OutboxSender } from "../../core/outbox/OutboxSender";
import { meansNo } from "../../core/server/Refusal";
import type { Visit } from "../../core/server/Visit";
import { ChannelKind } from "../channels/ChannelKind";
import { ChannelService } from "../channels/ChannelService";
import { channelRecords } from "../channels/channelRecords";
import { chatsOutdated } from "../channels/chatsOutdated";
import { AsyncChatClient, AsyncRefusal } from "./AsyncChatClient";
import { ChatDataSchema } from "./ChatDataSchema";
import { type ChatMessage, messageData, type NotifyOverride, notificationMode } from "./ChatMessage";
import { DeletedPackets } from "./DeletedPackets";
import { PacketService } from "./PacketService";

type QueuedMessage = ChatMessage & {
  /** The people whom the text mentions. */
  ids?: readonly string[];
  notifyAll?: boolean;
  /** Earlier versions settled it when the message was written. */
  notify?: NotifyOverride;
};

/** A message on its way. */
export type SendMessage = OutboxItem<QueuedMessage>;

/** `uid` is the id of the stored message. */
type SentMessage = { uid?: string };

const pageSize = 100;
/** The clocks of devices are off by hours. */
const clockTolerance = 24 * 3_600_000;

async function find({ id, lane, userId, writtenAt }: SendMessage): Promise<SentMessage | undefined> {
  let after: string | undefined;
  do {
    const page = await PacketService.Instance.page({ channel: lane, count: pageSize, after });
    const stored = page.packets.find((packet) => packet.key === id && packet.userId === userId);
    if (stored) return { uid: stored.id };
    const isOlder = (page.packets.at(-1)?.time ?? 0) < writtenAt - clockTolerance;
    after = isOlder ? undefined : page.cursor;
  } while (after);
  return undefined;
}

async function remove(_item: SendMessage, stored?: SentMessage): Promise<void> {
  if (!stored?.uid) return;
  await PacketService.Instance.deletePacket(stored.uid);
  chatsOutdated.send();
}

/** The message may be written before the list of chats is there, and go out while another org is open. */
async function kindOf({ lane, orgId }: SendMessage): Promise<string | null> {
  const known = channelRecords.get(lane);
  if (known) return known.kind;
  const { data } = await ChannelService.Instance.getChannel(lane, orgId);
  // An id that the server does not know is that of two people who have not talked yet.
  return data.getChannel ? data.getChannel.kind : ChannelKind.Direct;
}

async function post(item: SendMessage): Promise<SentMessage> {
  const { ids, notifyAll, notify, ...message } = item.content;
  const notifyOverride = notify ?? notificationMode(await kindOf(item), ids, notifyAll);
  const data = messageData(message, item.id, item.files[0]?.attachmentId);
  try {
    const answer = await AsyncChatClient.send({
      channelUid: item.lane,
      orgUid: item.orgId,
      data,
      data_schema: data.data_schema,
      event: "lumaro.chat",
      action: "message",
      notifyOverride,
    });
    return answer?.uid ? answer : ((await find(item)) ?? {});
  } catch (failure) {
    // What a better moment does not mend lets the channel's later messages pass.
    if (failure instanceof AsyncRefusal && meansNo(failure.status)) {
      throw new OutboxRefusal(failure.message, failure.reason);
    }
    throw failure;
  }
}

const sender = new OutboxSender<QueuedMessage, SentMessage>("chat", post, { find, remove });
// Whatever becomes of it on the server, it is deleted here.
sender.listen(({ id, isWithdrawn }) => {
  if (isWithdrawn) DeletedPackets.add(id);
});

type SendOptions = {
  channel: string;
  msg: ChatMessage;
  /** The people whom the text mentions. */
  ids?: readonly string[];
  notifyAll?: boolean;
  /** In which it was written, where something was waited for since. */
  visit?: Visit;
};

/** The messages of the signed-in person that the server doesn't have yet; each channel's go out in their order. */
export const SendQueue = {
  send: ({ channel, msg, ids, notifyAll, visit }: SendOptions): SendMessage =>
    sender.add({ ...msg, ids, notifyAll }, { lane: channel, visit }),

  /** Files that were chosen together: a message each, in their order. */
  sendFiles(channel: string, files: readonly File[]): void {
    const pickedAt = Date.now();
    for (const file of files) {
      sender.add(
        { schema: ChatDataSchema.Attachment },
        { lane: channel, files: [OutboxFiles.Instance.add(file, pickedAt)] },
      );
    }
  },

  ofChannel: (channel: string): readonly SendMessage[] =>
    sender.items.filter(({ lane, isWithdrawn }) => lane === channel && !isWithdrawn),

  listen: sender.listen.bind(sender),
  retry: sender.retry.bind(sender),
  withdraw: sender.discard.bind(sender),
};
