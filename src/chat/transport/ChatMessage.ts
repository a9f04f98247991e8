import { escapeHtml } from "../../core/support/texts/texts";
import { ChannelKind } from "../channels/ChannelKind";
import { ChatDataSchema } from "./ChatDataSchema";

/** What somebody writes. */
export type ChatMessage = {
  text?: string;
  schema?: ChatDataSchema;
  /** The dispatch that the message points to. */
  dispatchId?: string;
  /** Further fields of the message's data, such as a meeting's id. */
  body?: object;
};

/** Whom the server tells of a message. */
export type NotifyOverride = { force: "all" | "some" | "none"; users: string[] };

/** The body of a message's POST; its names are mixed on the wire. */
export type AsyncChatMessage = {
  channelUid: string;
  orgUid: string;
  data: MessageData;
  data_schema: ChatDataSchema;
  event: "lumaro.chat";
  action: "message";
  notifyOverride: NotifyOverride;
};

type MessageData = {
  text?: string;
  uid?: string;
  attachment?: { uid: string; contentType: string; content_type: string };
  data_schema: ChatDataSchema;
  /** The author's own name for the message, by which it is recognised when an answer was lost. */
  sendingId: string;
};

/** Chat texts travel and are stored escaped. */
export function escapeChatText(text: string): string {
  return escapeHtml(text).replaceAll("&#39;", "&#039;");
}

/** Two people who talk directly always hear of each other; others when they are meant. */
export function notificationMode(
  kind: string | null | undefined,
  mentioned: readonly string[] = [],
  notifyAll = false,
): NotifyOverride {
  if (kind === ChannelKind.Direct || notifyAll) return { force: "all", users: [] };
  return mentioned.length > 0 ? { force: "some", users: [...mentioned] } : { force: "none", users: [] };
}

export function messageData(
  { text, schema = ChatDataSchema.Text, dispatchId, body }: ChatMessage,
  sendingId: string,
  attachmentId?: string,
): MessageData {
  // Readers take a file's type from its own record; here the server wants any.
  const type = "image/png";
  return {
    ...body,
    ...(text && { text: escapeChatText(text) }),
    ...(attachmentId
      ? { attachment: { uid: attachmentId, contentType: type, content_type: type } }
      : dispatchId && { uid: dispatchId }),
    data_schema: schema,
    sendingId,
  };
}
