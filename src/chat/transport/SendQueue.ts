import { OutboxFiles } from "../../core/outbox/OutboxFiles";
import type { OutboxItem } from "../../core/outbox/OutboxItem";
import { OutboxRefusal } from "../../core/outbox/OutboxRefusal";
import { OutboxSender } from "../../core/outbox/OutboxSender";
import { chatsOutdated } from "../channels/chatsOutdated";
import { AsyncChatClient, AsyncRefusal } from "./AsyncChatClient";
import { ChatDataSchema } from "./ChatDataSchema";
import { type ChatMessage, messageData, type NotifyOverride, notificationMode } from "./ChatMessage";
import { DeletedPackets } from "./DeletedPackets";
import type { Packet } from "./Packet";
import { PacketService } from "./PacketService";

type QueuedMessage = ChatMessage & {
  notify: NotifyOverride;
  /** Takes an earlier message back, by its id and its channel. */
  withdraws?: { id: string; channel: string };
};

/** A message on its way. */
export type SendMessage = OutboxItem<QueuedMessage>;

/** `uid` is the id of the stored message, where the server said it. */
type SentMessage = { uid?: string };

const pageSize = 100;
/** The clocks of devices are off by hours. */
const clockTolerance = 24 * 3_600_000;

/** The author's message, if an earlier attempt stored it although its answer never came. */
async function findStored({ id, lane, userId, writtenAt }: SendMessage): Promise<Packet | undefined> {
  let after: string | undefined;
  do {
    const page = await PacketService.Instance.page({ channel: lane, count: pageSize, after });
    const stored = page.packets.find((packet) => packet.key === id && packet.userId === userId);
    if (stored) return stored;
    const isOlder = (page.packets.at(-1)?.time ?? 0) < writtenAt - clockTolerance;
    after = isOlder ? undefined : page.cursor;
  } while (after);
  return undefined;
}

/** What a better moment does not mend lets the channel's later messages pass. */
const isFinal = (status: number) => status >= 400 && status < 500 && ![401, 408, 429].includes(status);

/** How often a message that was on its way is looked for, before it counts as never stored. */
const mostLooks = 4;

async function withdraw(item: SendMessage, { id, channel }: { id: string; channel: string }): Promise<void> {
  const stored = await findStored({ ...item, id, lane: channel });
  if (stored) {
    await PacketService.Instance.deletePacket(stored.id);
    chatsOutdated.send();
  } else if (item.attempts < mostLooks) throw new Error("The message may still arrive");
}

async function post(item: SendMessage): Promise<SentMessage> {
  const { notify, withdraws, ...message } = item.content;
  if (withdraws) {
    await withdraw(item, withdraws);
    return {};
  }
  if (item.attempts > 1) {
    const stored = await findStored(item);
    if (stored) return { uid: stored.id };
    // Its author has deleted it meanwhile.
    if (!sender.items.some(({ id }) => id === item.id)) return {};
  }
  const data = messageData(message, item.id, item.files[0]?.attachmentId);
  try {
    const answer = await AsyncChatClient.send({
      channelUid: item.lane,
      orgUid: item.orgId,
      data,
      data_schema: data.data_schema,
      event: "lumaro.chat",
      action: "message",
      notifyOverride: notify,
    });
    return { uid: answer?.uid };
  } catch (failure) {
    if (failure instanceof AsyncRefusal && isFinal(failure.status)) throw new OutboxRefusal(failure.message);
    throw failure;
  }
}

const sender = new OutboxSender<QueuedMessage, SentMessage>("chat", post);

type SendOptions = {
  channel: string;
  msg: ChatMessage;
  /** The people whom the text mentions. */
  ids?: readonly string[];
  notifyAll?: boolean;
};

/** The messages of the signed-in person that the server doesn't have yet; each channel's go out in their order. */
export const SendQueue = {
  send: ({ channel, msg, ids, notifyAll }: SendOptions): SendMessage =>
    sender.add({ ...msg, notify: notificationMode(channel, ids, notifyAll) }, { lane: channel }),

  sendFile: (channel: string, file: File): SendMessage =>
    sender.add(
      { schema: ChatDataSchema.Attachment, notify: notificationMode(channel) },
      { lane: channel, files: [OutboxFiles.Instance.add(file)] },
    ),

  ofChannel: (channel: string): readonly SendMessage[] => sender.items.filter(({ lane }) => lane === channel),

  listen: sender.listen.bind(sender),
  retry: sender.retry.bind(sender),

  /** For a message of which the server may know nothing yet: whatever becomes of it there, it is deleted. */
  withdraw(channel: string, id: string): void {
    const item = sender.items.find((other) => other.id === id);
    sender.discard(id);
    if (item?.attempts === 0) return;
    DeletedPackets.add(id);
    sender.add({ notify: { force: "none", users: [] }, withdraws: { id, channel } }, { lane: id });
  },
};
