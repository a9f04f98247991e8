import { randomUUID } from "node:crypto";
import type { LiveConnections } from "./async";
import { dateText } from "./graphql/shapeAnswers";
import type { Platform } from "./Platform";
import type { Channel, Message, Person } from "./records";
import { storedValues } from "./storedJson";
import { traits } from "./traits";

export type MessageData = { text?: string; attachment?: { uid?: string }; [field: string]: unknown };

function chatEvent(channel: Channel, message: Message) {
  return {
    event: "lumaro.chat",
    payload: {
      action: "message",
      uid: message.id,
      body: message.body,
      data: storedValues(message.payload),
      data2: JSON.parse(message.payload),
      data_schema: message.payloadSchema,
      user_name: message.userName,
      ...(message.attachmentId && {
        attachment: { uid: message.attachmentId, content_type: message.contentType },
      }),
      channel: { uid: channel.id, kind: channel.kind },
    },
    source: { uid: message.sourceId, kind: message.sourceKind },
    timestamp: dateText(message.createdAt),
  };
}

/** Whoever is written to finds the writer among the direct contacts. */
function connect(platform: Platform, channel: Channel, author: Person): void {
  for (const org of platform.orgs) {
    if (!org.members.has(author.id)) continue;
    for (const id of channel.members.keys()) {
      if (id === author.id || !org.members.has(id)) continue;
      org.contacts.set(id, new Set(org.contacts.get(id)).add(author.id));
      org.contacts.set(author.id, new Set(org.contacts.get(author.id)).add(id));
    }
  }
}

/** Stores a message and hands it to everybody in the channel who is online. */
export function sendMessage(
  platform: Platform,
  live: LiveConnections,
  channel: Channel,
  author: Person,
  data: MessageData,
  schema = "text.json",
): Message {
  const attachment = platform.attachments.get(data.attachment?.uid ?? "");
  // No two messages of a channel share a time: it is their place in the list.
  const latest = Date.parse(channel.messages.at(-1)?.createdAt ?? "") || 0;
  const message: Message = {
    id: randomUUID(),
    userId: author.id,
    userName: author.name,
    body: String(data.text ?? ""),
    payload: JSON.stringify(data),
    payloadSchema: schema,
    createdAt: new Date(Math.max(Date.now(), latest + 1)).toISOString(),
    attachmentId: attachment?.id ?? null,
    sourceId: author.id,
    sourceKind: "lumaro.user",
    contentType: attachment?.contentType ?? null,
  };
  platform.earlier.keep();
  channel.messages.push(message);
  if (!traits.has("counts")) channel.members.set(author.id, message.createdAt);
  if (channel.kind === "direct") connect(platform, channel, author);
  live.send(channel.members.keys(), chatEvent(channel, message));
  return message;
}
