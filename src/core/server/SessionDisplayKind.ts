/** Settings of an org that say how people and inbox entries are written. */
export const SessionDisplayKind = {
  UserDisplay: "userDisplay",
  RelatedDisplay: "relatedDisplay",
  Inbox: "inbox",
} as const;

export type SessionDisplayKind = (typeof SessionDisplayKind)[keyof typeof SessionDisplayKind];
