import { Refusal } from "../../core/server/Refusal";
import { signedOut } from "../../core/server/sessionEvents";

const deleted = new Set<string>();
/** Deletions that the server may have made although its answer got lost. */
const unanswered = new Set<string>();
signedOut.listen(() => {
  deleted.clear();
  unanswered.clear();
});

/** Messages deleted on this device: a list that the server made before still has them. */
export const DeletedPackets = {
  /** By the id that the server gave the message, or by its author's. */
  isDeleted: ({ id, key }: { id: string; key: string }): boolean => deleted.has(id) || deleted.has(key),

  /** Mostly nothing was deleted, and the conversation is long. */
  without: <Message extends { id: string; key: string }>(messages: readonly Message[]): readonly Message[] =>
    deleted.size === 0 ? messages : messages.filter((message) => !DeletedPackets.isDeleted(message)),

  add: (id: string): void => void deleted.add(id),

  /** Only what the server deleted stays hidden. */
  async during(id: string, deletion: Promise<unknown>): Promise<void> {
    deleted.add(id);
    try {
      await deletion;
    } catch (failure) {
      const isRefused = failure instanceof Refusal;
      // What is gone can't be deleted again.
      if (isRefused && unanswered.has(id)) return;
      deleted.delete(id);
      if (!isRefused) unanswered.add(id);
      throw failure;
    }
  },
};
