import type { ChatEvent } from "../../core/server/asyncFrames";
import type { PacketRecord } from "./PacketService";

/** A stored chat message. */
export type Packet = PacketRecord & {
  id: string;
  /** Stays the same from the moment at which its author wrote it. */
  key: string;
  /** Milliseconds since 1970. */
  time: number;
};

/** The live frame of a message. */
export type MessageFrame = ChatEvent & { payload: { action: "message" } };

export const isMessage = (frame: ChatEvent): frame is MessageFrame => frame.payload.action === "message";

export const robotKind = "lumaro.system";

/** The name that the author's device gave a message, in its data. */
const sendingId = (payload?: string | null) => /"sendingId":"([^"]+)"/.exec(payload ?? "")?.[1];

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
  return packetFromRecord({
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
}
