/** What the live connection's frames are about. */
export const AsyncEventName = {
  Chat: "lumaro.chat",
  Ping: "lumaro.ping",
  Presence: "lumaro.presence",
  OrgCounts: "app.org.counts",
  GlobalCounts: "app.system.counts",
} as const;

export type AsyncEventName = (typeof AsyncEventName)[keyof typeof AsyncEventName];
