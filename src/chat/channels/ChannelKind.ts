/** The kinds of chat channels, as the server names them. It may report further ones. */
export const ChannelKind = {
  /** Two people; its id follows from theirs and is the same in every org. */
  Direct: "direct",
  /** A chat that a member made and fills with people. */
  Adhoc: "ad-hoc",
  Group: "group",
  /** A person's own activity in an org. */
  Self: "self",
  /** Opened from one of the org's templates; somebody handles it. */
  Managed: "managed",
  Org: "org",
  /** Stands for the workflow inbox; its id is the same word. */
  Inbox: "inbox",
} as const;
export type ChannelKind = (typeof ChannelKind)[keyof typeof ChannelKind];
