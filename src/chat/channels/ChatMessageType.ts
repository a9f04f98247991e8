/** What the composer asks its chat view to start. */
export const ChatMessageType = { Text: 0, Dispatch: 1, Meeting: 2 } as const;
export type ChatMessageType = (typeof ChatMessageType)[keyof typeof ChatMessageType];
