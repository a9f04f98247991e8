import { OutboxFiles } from "../../core/outbox/OutboxFiles";
import type { OutboxItem } from "../../core/outbox/OutboxItem";
import { OutboxRefusal, taken } from "../../core/outbox/OutboxRefusal";
import { OutboxSender } from "../../core/outbox/OutboxSender";
import { isPassing, meansNo } from "../../core/server/Refusal";
import { Visit } from "../../core/server/Visit";
import { notices } from "../../ui/notices/notices";
import { ChannelKind } from "../channels/ChannelKind";
import { ChannelService } from "../channels/ChannelService";
import { channelRecords } from "../channels/channelRecords";
import { chatsOutdated } from "../channels/chatsOutdated";
import { AsyncChatClient, AsyncRefusal } from "./AsyncChatClient";
import { ChatDataSchema } from "./ChatDataSchema";
import { type ChatMessage, messageData, type NotifyOverride, notificationMode } from "./ChatMessage";
import { DeletedPackets } from "./DeletedPackets";
import type { Packet } from "./Packet";
import { PacketService } from "./PacketService";
import { deletePacket, findPacket } from "./storedPackets";

type QueuedMessage = ChatMessage & {
  /** The people whom the text mentions. */
  ids?: readonly string[];
  notifyAll?: boolean;
  /** Earlier versions settled it when the message was written. */
  notify?: NotifyOverride;
};

/** Whoever writes more keeps the order of their messages through a short failure of the server. */
const mostFailures = 5;

/** A message on its way. */
export type SendMessage = OutboxItem<QueuedMessage>;

/** `uid` is the id of the stored message. */
type SentMessage = { uid?: string };

async function find({ id, lane, userId, writtenAt }: SendMessage): Promise<SentMessage | undefined> {
  const isIt = (packet: Packet) => packet.key === id && packet.userId === userId;
  const stored = await findPacket(PacketService.Instance, lane, writtenAt, isIt);
  return stored && { uid: stored.id };
}

async function remove({ lane, writtenAt, orgId }: SendMessage, stored?: SentMessage): Promise<void> {
  if (!stored?.uid) return;
  const packet = { id: stored.uid, time: writtenAt, payload: null };
  const source = Visit.in(orgId).of(PacketService.Instance);
  await taken(deletePacket(source, lane, packet), { isLastWord: true });
  chatsOutdated.send();
}

/** The message may be written before the list of chats is there, and go out while another org is open. */
async function kindOf({ lane, orgId }: SendMessage): Promise<string | null> {
  const known = channelRecords.get(lane);
  if (known) return known.kind;
  const { data } = await Visit.in(orgId).of(ChannelService.Instance).getChannel(lane);
  // An id that the server does not know is that of two people who have not talked yet.
  return data.getChannel ? data.getChannel.kind : ChannelKind.Direct;
}

/** A server can also fail on one message each time. */
const isRefused = (status: number, attempts: number) =>
  meansNo(status) || (!isPassing(status) && attempts > mostFailures);

async function post(item: SendMessage): Promise<SentMessage> {
  const { ids, notifyAll, notify, ...message } = item.content;
  const notifyOverride = notify ?? notificationMode(await kindOf(item), ids, notifyAll);
  const data = messageData(message, item.id, item.files[0]?.attachmentId);
  try {
    return await AsyncChatClient.send({
      channelUid: item.lane,
      orgUid: item.orgId,
      data,
      data_schema: data.data_schema,
      event: "lumaro.chat",
      action: "message",
      notifyOverride,
    });
  } catch (failure) {
    // What a better moment does not mend lets the channel's later messages pass.
    if (failure instanceof AsyncRefusal && isRefused(failure.status, item.attempts)) {
      throw new OutboxRefusal(failure.message, failure.reason);
    }
    throw failure;
  }
}

const sender = new OutboxSender<QueuedMessage, SentMessage>("chat", post, { find, remove });
sender.listen(({ id, isWithdrawn, state }) => {
  if (!isWithdrawn) return;
  if (state !== "sent") DeletedPackets.add(id);
  else {
    // The server keeps it, and others read it.
    DeletedPackets.remove(id);
    chatsOutdated.send();
    notices.show({ id: "chat.delete-failed", defaultMessage: "Error deleting message" });
  }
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
