import { signedOut } from "../../core/server/sessionEvents";

const deleted = new Set<string>();
signedOut.listen(() => deleted.clear());

/** Messages deleted on this device: a list that the server made before still has them. */
export const DeletedPackets = {
  /** By the id that the server gave the message, or by its author's. */
  isDeleted: ({ id, key }: { id: string; key: string }): boolean => deleted.has(id) || deleted.has(key),

  /** Mostly nothing was deleted, and the conversation is long. */
  without: <Message extends { id: string; key: string }>(messages: readonly Message[]): readonly Message[] =>
    deleted.size === 0 ? messages : messages.filter((message) => !DeletedPackets.isDeleted(message)),

  add: (id: string): void => void deleted.add(id),

  /** It stays after all. */
  remove: (id: string): void => void deleted.delete(id),
};
