/** What kind of message a packet is; the renderers go by it. */
export const ChatDataSchema = {
  Text: "text.json",
  /** Points to a dispatch. */
  Dispatch: "dispatch.json",
  Attachment: "attachment.json",
  Meeting: "meeting.json",
  /** An event that is no message. */
  Action: "action.json",
} as const;
export type ChatDataSchema = (typeof ChatDataSchema)[keyof typeof ChatDataSchema];
