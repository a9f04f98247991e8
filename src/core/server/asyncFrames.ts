type Sent = {
  /** "lumaro.system" is the platform's own robot. */
  source: { uid: string; kind: string };
  timestamp: string;
};

type ChatMessagePayload = {
  action: "message";
  /** The stored message's id. */
  uid: string;
  /** The text as it was sent: escaped. Files can come without. */
  body: string | null;
  /** What the message carries, as JSON text. */
  data: string;
  data_schema: string;
  user_name: string;
  attachment?: { uid: string; content_type: string };
  channel: { uid: string; kind: string };
};

type ChatActionPayload = {
  action: "typing" | "managed";
  user_name?: string;
  channel: { uid: string; kind: string };
};

export type ChatEvent = Sent & {
  event: "lumaro.chat";
  payload: ChatMessagePayload | ChatActionPayload;
};

/** The live connection's frames, by their event. */
export type AsyncFrames = {
  "lumaro.chat": ChatEvent;
  "lumaro.ping": { event: "lumaro.ping" };
  "lumaro.presence": { event: "lumaro.presence" };
  "app.org.counts": { event: "app.org.counts" };
  "app.system.counts": { event: "app.system.counts" };
};
