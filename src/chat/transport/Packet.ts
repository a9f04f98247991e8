import type { ChatEvent } from "../../core/server/asyncFrames";
import { safeParse } from "../../core/support/documents/safeParse";
import { messageData } from "./ChatMessage";
import type { PacketRecord } from "./PacketService";
import type { SendMessage } from "./SendQueue";

/** A stored chat message. */
export type Packet = PacketRecord & {
  id: string;
  /** Stays the same from the moment at which its author wrote it. */
  key: string;
  /** Milliseconds since 1970. */
  time: number;
  /** When the live connection brought it, if it did. */
  receivedAt?: number;
  /** Set until the server has it. */
  sending?: SendMessage;
};

/** The live frame of a message. */
type MessageFrame = ChatEvent & { payload: { action: "message" } };

export const isMessage = (frame: ChatEvent): frame is MessageFrame => frame.payload.action === "message";

export const robotKind = "lumaro.system";

/** The name that the author's device gave a message, in its data. */
function sendingId(payload?: string | null): string | undefined {
  // Conversations are long, and most messages in them have none.
  if (!payload?.includes("sendingId")) return undefined;
  const id = safeParse(payload)?.sendingId;
  return typeof id === "string" && id ? id : undefined;
}

/** Its author sees it already, and the server has told no id of its own for it. */
export const isUnnamed = ({ id, payload }: Pick<Packet, "id" | "payload">): boolean =>
  sendingId(payload) === id;

export function packetFromRecord(record: PacketRecord): Packet {
  const id = record.id ?? "";
  return {
    ...record,
    id,
    key: sendingId(record.payload) ?? id,
    time: new Date(record.createdAt ?? 0).getTime(),
  };
}

export function packetFromFrame({ payload, source, timestamp }: MessageFrame): Packet {
  const packet = packetFromRecord({
    id: payload.uid,
    body: payload.body,
    payload: payload.data,
    payloadSchema: payload.data_schema,
    userName: payload.user_name,
    userId: source.uid,
    sourceId: source.uid,
    sourceKind: source.kind,
    createdAt: timestamp,
    attachmentId: payload.attachment?.uid ?? null,
    contentType: payload.attachment?.content_type ?? null,
  });
  return { ...packet, receivedAt: Date.now() };
}

const shown = new WeakMap<SendMessage, Packet>();

/** A message that its author sees before the server has it. */
export function packetFromMessage(message: SendMessage): Packet {
  const packet = shown.get(message) ?? makePacket(message);
  shown.set(message, packet);
  return packet;
}

function makePacket(sending: SendMessage): Packet {
  const { id, userId, writtenAt, content, files } = sending;
  const attachmentId = files[0]?.attachmentId;
  const data = messageData(content, id, attachmentId);
  return {
    id,
    key: id,
    time: writtenAt,
    userId,
    userName: "",
    body: data.text ?? "",
    payload: JSON.stringify(data),
    payloadSchema: data.data_schema,
    createdAt: new Date(writtenAt).toISOString(),
    attachmentId: attachmentId ?? null,
    contentType: files[0]?.file.type ?? null,
    sourceId: userId,
    sourceKind: "",
    sending,
  };
}
